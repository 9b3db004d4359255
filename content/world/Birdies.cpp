// Birdie stages: holes of the conquest courses on which the player needs a birdie. Each stage is harder than the one
// before, through its hole, its wind, a quicker gauge, sometimes another tee and, from the fourth on, rougher ground.
#include "Holes.h"
#include "World.h"
#include "data/conf/ConfPvpCourses.h"

namespace {
constexpr int kClubBallId = 300001, kTourBallId = 300002;

struct Stage {
    const char* map;
    int windSpeed, windAngle, temperature;
    const char* friction = "";
    int ball = kClubBallId;  // the ball that the game recommends
};
struct BirdieCourse {
    int id;
    const char* name;
    Stage stages[5];
};
// The reward of each stage, paid once. Players mostly win better balls and cards that shorten a journey; they hardly
// ever buy them.
constexpr const char* kRewards[] = {"1:1:60|4:300002:1", "1:1:80|4:300003:1", "1:1:100|4:300002:2",
                                    "1:1:120|4:300003:2", "1:1:200|2:300003:1|1:2:10"};
constexpr const char *kRoughFriction = "0:15|3:20", *kRougherFriction = "0:30|3:40";
const BirdieCourse kBirdieCourses[] = {
    {2904,
     "Early Birds",
     {{"1_2", 4, 180, 16},
      {"2_4", 2, 200, 13},
      {"2_12", 2, 90, 14, "", kTourBallId},
      {"3_2", 2, 300, 31, kRoughFriction},
      {"1_14", 6, 180, 15, kRougherFriction}}},
    {2905,
     "Night Owls",
     {{"2_2", 2, 20, 11, "", kTourBallId},
      {"2_5", 3, 250, 10},
      {"3_13", 2, 90, 22},
      {"2_3", 6, 50, 9, kRoughFriction},
      {"3_12", 3, 190, 19, kRougherFriction}}},
    {2906,
     "Odd Ducks",
     {{"1_12", 1, 0, 19},
      {"3_7", 2, 60, 30},
      {"1_11", 3, 120, 18},
      {"3_14", 3, 220, 31, kRoughFriction},
      {"3_5", 4, 300, 33, kRougherFriction}}},
    {2907,
     "Tough Old Crows",
     {{"1_18", 4, 180, 12},
      {"2_9", 3, 340, 13},
      {"3_16", 4, 180, 27},
      {"3_6", 3, 220, 34, kRoughFriction},
      {"2_17", 4, 120, 10, kRougherFriction}}},
};
}  // namespace

void MakeBirdieStages(World& world) {
    std::vector<std::string> ignoredErrors;  // MakeHoles has reported them
    const std::vector<Course> courses = ReadCourses(world.Root(), ignoredErrors);
    for (const BirdieCourse& birdieCourse : kBirdieCourses) {
        world.Add<ConfPvpCourse>(birdieCourse.id).Name = birdieCourse.name;
        int stageNumber = 0;
        for (const Stage& stage : birdieCourse.stages) {
            auto& row = world.Rows<ConfPvpBirdieCourseMap>().emplace_back();
            row.CourseId = birdieCourse.id;
            row.Hole = ++stageNumber;
            row.MapId = stage.map;
            row.WindSpeed = stage.windSpeed;
            row.WindAngle = stage.windAngle;
            row.Temp = stage.temperature;
            row.GroundFrictionBonus = stage.friction;
            row.RecommendBall = stage.ball;
            row.Reward = kRewards[stageNumber - 1];
            for (const Course& course : courses) {
                for (const Hole& hole : course.holes) {
                    if (hole.map != stage.map) continue;
                    row.Par = hole.par;
                    row.ClubControlMoveTime = course.gaugeTime - 10 * stageNumber;
                    row.Yard = hole.yards;
                    if (hole.tees.size() < 2) continue;  // a second tee is that of the birdie stage
                    const double extraPixels =
                        (hole.tees[1] - hole.route[1]).Length() - (hole.tees[0] - hole.route[1]).Length();
                    row.Yard += static_cast<int>(extraPixels / hole.pixelsPerYard);
                    row.TeePosX = static_cast<float>(hole.tees[1].y);
                    row.TeePosY = static_cast<float>(hole.tees[1].x);
                }
            }
            if (row.Par == 0) world.AddError(std::string("content/world/Birdies.cpp: there is no hole ") + stage.map);
        }
    }
}
