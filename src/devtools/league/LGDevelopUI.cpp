/*
 * Wires the panel's buttons to the rows of LeagueTools() and implements the tools that need the
 * panel's own state. A row with an action calls it directly; any other row becomes a develop
 * command, whose tip and follow-up wait for the server to report success. The remaining methods
 * check a green course and switch to it, preview match ends with the winner alternating, and time
 * a simulated putt on a map that is kept after its first load.
 */
#include "devtools/league/LGDevelopUI.h"

#include <proto/proto_match_green.pb.h>

#include <algorithm>
#include <chrono>

#include "core/ActionManager.h"
#include "core/GolfDebug.h"
#include "core/Text.h"
#include "core/Utility.h"
#include "data/conf/ConfPvpCourses.h"
#include "data/conf/ConfigManger.h"
#include "devtools/league/MatchEndPreview.h"
#include "engine/base/Resources.h"
#include "league/LG.h"
#include "league/ball/CourseMaps.h"
#include "ui/common/ButtonNames.h"
#include "ui/common/UIUtil.h"

class LGMatchEndUI;

void LGDevelopUI::OnCreate() { WriteNodeNamesOnButtons(GetNode()); }

// Fills in the course ids that the match manager holds at this moment. Without that data an input
// keeps the text it has.
void LGDevelopUI::OnPropertiesSet() {
    const LGMatchManager& match = LG::Match();
    if (match.matchWeeklyInfoData) weeklyCourseInput->text = std::to_string(match.matchWeeklyInfoData->courseid());
    if (match.matchGreenInfoData) greenCourseInput->text = std::to_string(match.matchGreenInfoData->courseid());
}

void LGDevelopUI::AddListeners() {
    On(closeBtn, UIUtil::PlayClickAndHidePanel<LGDevelopUI>);
    On(ActionManager::LGMain::NeedPlayCoinAddAmin, [this](Node* from, int level, int coins) {
        coinFlyRoot->PlayCoinAddFullAnim(RectTransform::Of(from), lGAllResourceItem, level, coins);
    });
    for (const LeagueTool& tool : LeagueTools()) {
        // The handler refers to the row itself, which outlives the loop because LeagueTools()
        // returns a function-local static.
        On(this->*tool.button, [this, &tool] {
            if (tool.action) return tool.action(*this);
            int number = 0;
            // With the prefix "1:1:" and 500 typed, the text sent is "1:1:500". A row without a
            // label appends its input unparsed, and a row without an input sends the prefix alone.
            std::string text = tool.textPrefix;
            if (*tool.label) {
                number = GetIntByInput(*(this->*tool.input), tool.label);
                text += std::to_string(number);
            } else if (tool.input) {
                text += (this->*tool.input)->text.Get();
            }
            LG::Network().SendDevelop(tool.command, text, {this, [this, &tool, number](proto::RetCode code, auto&) {
                                                               if (code != proto::SUCCESS) return;
                                                               UIUtil::ShowTip(tool.tip);
                                                               if (tool.onSuccess) tool.onSuccess(*this, number);
                                                           }});
        });
    }
}

int LGDevelopUI::GetIntByInput(const InputField& input, const std::string& label) {
    int number = 0;
    if (IsBlank(input.text.Get())) {
        UIUtil::ShowTip("请输入" + label + "，不能为空");
    } else if (!TryParse(input.text.Get(), number)) {
        UIUtil::ShowTip(label + "错误，需要一个整数");
        return 0;
    }
    return number;
}

void LGDevelopUI::SetGreenCourseFromInput() {
    int course = 0;
    const auto& rows = ConfTable<ConfPvpGreenCourseMap>().GetList();
    // Parsing comes first, so the table is searched only for a number that was really typed. An id
    // missing from the table ends here and nothing is sent.
    if (!TryParse(greenCourseInput->text.Get(), course) ||
        !std::ranges::count(rows, course, &ConfPvpGreenCourseMap::CourseId)) {
        return UIUtil::ShowTip("请输入果岭地图配置表中有效的球场ID");
    }
    // Success of the command alone is not taken as proof: the season is fetched again and its
    // course compared with the requested one. The fetched season is stored even if they differ.
    const auto onSeasonReply = [course](proto::RetCode code, const std::shared_ptr<proto::MatchGreenInfoResp>& reply) {
        if (code != proto::SUCCESS || !reply->has_info()) return;
        LG::Match().matchGreenInfoData = {reply, reply->mutable_info()};
        UIUtil::ShowTip(reply->info().courseid() == course ? "球场切换成功！"
                                                           : "服务器未切换到指定球场，请检查服务器球场配置");
    };
    // The season is requested from inside the command's reply, so it is read after the change. The
    // course is captured by value, as this method has returned by then.
    LG::Network().SendDevelop("setGreenCourse", std::to_string(course),
                              [onSeasonReply](proto::RetCode code, const auto&) {
                                  if (code == proto::SUCCESS) LG::Network().SendMatchGreenInfo(onSeasonReply);
                              });
}

void LGDevelopUI::PreviewMatchEnd(bool isExtra) {
    // Normal and extra previews each remember their own next winner. The flag flips only once a
    // sample exists, so a failed attempt does not use up a turn.
    bool& isWin = isExtra ? nextExtraPreviewMyWin_ : nextNormalPreviewMyWin_;
    const auto preview = MakeSampleMatchEnd(isExtra, isWin);
    if (!preview) return;
    isWin = !isWin;
    UIController::Instance().HidePanel<LGDevelopUI>();
    UIController::Instance().ShowPanel<LGMatchEndUI>(std::make_shared<LGMatchEndUIProperties>(preview));
}

// A pixel of the test map is a metre, so the map needs no conversion.
void LGDevelopUI::LogPuttSimulationTime() {
    // Loading and InitGround() happen together, once, and before the timer starts, so they don't
    // count in the result. After a failed load the map stays empty and the next click tries again.
    if (!mapInfo_) {
        const auto json = Resources::Text("GolfSimulater/test");
        std::string error;
        mapInfo_ = json ? ReadCourseMap(*json, error) : std::nullopt;
        if (!mapInfo_) return GolfDebug::LogError("无法加载 JSON 文件！", error);
        golfBallistics_.InitGround(*mapInfo_);
    }
    const auto start = std::chrono::steady_clock::now();
    golfBallistics_.SimulatePutter(231, 200, 40, 0);
    const std::chrono::duration<double, std::milli> elapsed = std::chrono::steady_clock::now() - start;
    GolfDebug::LogWarning(Utility::SafeFormat("SimulatePutter模拟打一次推杆耗时: {0:F4} ms", elapsed.count()));
}
