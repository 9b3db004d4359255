// A map with two pixels per metre. The hole is 300 m straight ahead of the tee, on a green that falls a little to the
// right. Water crosses the way after 150 m.
#pragma once

#include <gtest/gtest.h>

#include "LogCapture.h"
#include "data/conf/AutoLoadConf.h"
#include "data/conf/ConfEnumTypes.h"
#include "league/ball/CourseMaps.h"
#include "league/ball/Stroke.h"
#include "protocol/HoleReport.h"

class TestHole : public testing::Test {
protected:
    using Ground = ConfPvpGroundTypeEnum;

    static void SetUpTestSuite() {
        LogCapture log;
        AutoLoadConf::LoadAll();
    }
    TestHole() {
        std::string errorText;
        map = *ReadCourseMap(R"({"pixelPerMeter":2,"holePos":[400,700],"holeRadius":0.52,"teePos":[400,100],"grounds":[
{"type":1,"mu":0.2,"slopeDir":[1,0],"polyX":[0,800,800,0],"polyY":[0,0,720,720]},
{"type":4,"mu":1,"baseLoss":0,"slopeDir":[1,0],"polyX":[0,800,800,0],"polyY":[400,400,440,440]},
{"type":2,"mu":0.15,"baseLoss":0.55,"slopeRate":0.02,"slopeDir":[1,0],"polyX":[0,800,800,0],"polyY":[660,660,740,740]}
]})",
                             errorText);
        map.convertPixelToMeter();
    }
    // Adds a stroke whose ball comes to rest at `lie`.
    static proto::StrikeData& AddStrike(HoleReport::Strikes& strikes, const Lie& lie) {
        proto::StrikeData& strike = *strikes.Add();
        strike.set_x(lie.x);
        strike.set_y(lie.y);
        strike.set_m(static_cast<int>(lie.ground));
        strike.set_v(50'000);
        return strike;
    }

    LogCapture log;
    MapInfo map;
};
