/*
 * Fills the upgrade window for one club and sends the request that buys its next star. RefreshUI
 * runs on opening, on a language change, on user, goods or club updates and after a successful
 * upgrade; it reads the star anew and hands it to the ability bars, while RefreshPrice stores the
 * price in piecesCost_ and goldCost_. The click handler and the tip buttons read those stored
 * costs, so they depend on an earlier refresh. pendingRequest_ ties a click to its reply and
 * blocks further clicks in between.
 */
#include "league/clubhouse/screens/LGClubUpgradeWindow.h"

#include <algorithm>
#include <cmath>

#include "core/ActionManager.h"
#include "core/AudioManager.h"
#include "data/conf/ConfConst.h"
#include "data/conf/ConfPvpEnums.h"
#include "data/conf/ConfigManger.h"
#include "engine/base/Utf8.h"
#include "league/LG.h"
#include "league/LGClubs.h"
#include "league/ball/Stroke.h"
#include "league/screens/PlayClickAndLog.h"
#include "services/ReportLogManager.h"
#include "ui/common/IconUtil.h"

namespace {
constexpr const char* kUpgradeScreen = "LGClubUpgradeWindow";
constexpr Color kAffordableColor{18 / 255.f, 49 / 255.f, 43 / 255.f, 1}, kUnaffordableColor{1, 0, 0, 1};

int StarsOf(const ConfPvpClub& club) { return PlayerRecords::GetClubStar(LG::Data().UpdateListData(), club.Id); }

// Rows are keyed by club id times 100 plus star: club 12 with star 3 is row 1203. The keys stay
// distinct only while stars are below 100.
const ConfPvpClubAttribute& AttributeOf(const ConfPvpClub& club, int star) {
    return ConfTable<ConfPvpClubAttribute>().GetOrThrow(club.Id * 100 + star);
}

// When the game picks this club, such as "From sand", with a line for each kind of ground, and one for play-offs.
std::string DescribeUse(ConfPvpClubEnum club) {
    std::string lines;
    const auto addLine = [&lines](const std::string& key, int yards = 0) {
        if (!lines.empty()) lines += "\n";
        lines += Utility::SafeFormat(UIUtil::Local(key), yards);
    };
    for (const ClubRule& rule : ClubRules()) {
        // The text key contains the enum name of the ground in lower case, so renaming a ground in
        // the enum also changes the key that is looked up.
        const std::string key = "cs_lg_club_" + ToLower(EnumName(rule.ground));
        // A rule with a farClub splits its ground by distance: `club` gets the "_near" text,
        // farClub the "_far" text, both with the same maxYards. The two tests are independent, so
        // a club named by several rules gets a line for each.
        if (rule.club == club) addLine(rule.farClub ? key + "_near" : key, rule.maxYards);
        if (rule.farClub == club) addLine(key + "_far", rule.maxYards);
    }
    if (GetBestClub({}, {}, true) == club) addLine("cs_lg_club_playoff");
    // Has to stay the last step, because empty `lines` means that neither a rule nor the play-off
    // has named the club.
    if (lines.empty()) addLine("cs_lg_club_idle");
    return lines;
}

// The colour reflects the stock at the moment of the refresh, which is why the window also
// refreshes when goods or user data change. Owning exactly the needed count is enough.
void ShowCost(Text* text, const LGItemData& cost) {
    text->text = "-" + std::to_string(cost.count);
    text->color = cost.GetNowCount() >= cost.count ? kAffordableColor : kUnaffordableColor;
}
}  // namespace

// ── an ability ──

void LGClubUpgradeWindowAbilityItem::SetData(float now, float add, float max, float progressMax) {
    // A bar maximum of 0 gives an empty bar instead of a division by zero. Values past the maximum
    // are cut off: 150 of 120 fills the bar just as 120 does.
    const auto fraction = [=](float value) {
        return progressMax > 0 ? std::clamp(value / progressMax, 0.0f, 1.0f) : 0;
    };
    progressFgImageMax->fill = fraction(max);
    // `add` is the whole value with the next star, not the increase, so this bar includes the part
    // covered by `now`.
    progressFgImageAdd->fill = fraction(add);
    progressFgImageNow->fill = fraction(now);
    // Both values are rounded before subtracting, so that the gain fits the numbers shown: 10.4
    // and 11.6 give 10 and "+2", though they differ by only 1.2. With full stars `add` is 0, the
    // gain is not positive and the text stays empty.
    const auto gain = std::lrint(add) - std::lrint(now);  // lrint rounds halves to the even number, here and below
    abilityNowNumText->text = std::to_string(std::lrint(now));
    abilityAddNumText->text = gain >= 1 ? "+" + std::to_string(gain) : "";
}

float LGClubUpgradeWindow::GetDisplayStrength(const ConfPvpClubAttribute& attribute,
                                              const ConfPvpClubAttribute& maxAttribute, bool isPutter) {
    const auto strength = static_cast<float>(attribute.Strength);
    if (!isPutter) return strength;
    // Without a guide line at full stars there is nothing to compare with; returning 0 avoids
    // dividing by zero.
    if (maxAttribute.GuideLinePercent == 0) return 0;
    // With strength 80, a guide line of 50 now and 100 at full stars, the result is 50 * 80 / 100
    // = 40.
    return static_cast<float>(attribute.GuideLinePercent) * strength /
           static_cast<float>(maxAttribute.GuideLinePercent);
}

// ── the window ──

void LGClubUpgradeWindow::OnPropertiesSet() {
    // Opening the window frees the button. lastRequest_ is not reset, so a late reply to an
    // earlier request can't match the number of a new one.
    pendingRequest_ = 0;
    upgradeEffect->player->GetNode()->SetActive(false);
    RefreshUI();
}

void LGClubUpgradeWindow::AddListeners() {
    for (auto* const change : {&ActionManager::UpdateData::RefreshUser, &ActionManager::UpdateData::RefreshGoods,
                               &ActionManager::UpdateData::RefreshClub})
        On(*change, [this] { RefreshUI(); });
    // A reply lost with the connection would otherwise leave the upgrade button blocked until the
    // window is opened again.
    On(ActionManager::Login::OnReconnectSuccess, [this] { pendingRequest_ = 0; });
    On(upgradeBtn, [this] { OnClickUpgradeBtn(); });
    On(fragmentLayoutButton, [this] {
        PlayClickAndLog(kUpgradeScreen, "OnClickFragmentLayoutButton");
        UIUtil::ShowGoodsTip(&piecesCost_);
    });
    On(coinLayoutButton, [this] {
        PlayClickAndLog(kUpgradeScreen, "OnClickCostLayoutButton");
        UIUtil::ShowGoodsTip(&goldCost_);
    });
    On(maxBtn, [] {
        PlayClickAndLog(kUpgradeScreen, "OnClickMaxBtn");
        UIUtil::ShowTip(UIUtil::Local("cs_already_max_level"));
    });
    On(closeButton, [] {
        PlayClickAndLog(kUpgradeScreen, "OnClickCloseBtn");
        UIController::Instance().HidePanel<LGClubUpgradeWindow>();
    });
}

void LGClubUpgradeWindow::RefreshUI() {
    const int star = StarsOf(Club());
    windowTitle->text = ConfTable<ConfPvpClubType>().GetOrThrow(Club().Type).Name;
    clubIconImage->sprite = IconUtil::GetPvpBigShaftIcon(Club().Id);
    clubNameText->text = Club().ShortName;
    clubLevelNumText->text = std::to_string(star);
    // The cast requires the club ids in the table to equal the values of ConfPvpClubEnum.
    useText->text = DescribeUse(static_cast<ConfPvpClubEnum>(Club().Id));
    RefreshAbilities(star, star >= LGClubs::MaxStar());
    RefreshPrice();
}

void LGClubUpgradeWindow::RefreshAbilities(int star, bool isMaxStar) {
    const bool isPutter = Club().Type == ConfPvpClubTypeEnum::PUTTER;
    putterTipText->SetActive(isPutter);
    const auto& maxAttributes = AttributeOf(Club(), LGClubs::MaxStar());
    const auto& attributes = AttributeOf(Club(), isMaxStar ? LGClubs::MaxStar() : star);
    // With full stars there is no next star to look up, and GetOrThrow would fail on a missing
    // row, so the current row stands in for it.
    const auto& nextAttributes = isMaxStar ? attributes : AttributeOf(Club(), star + 1);
    // `value` reads one ability from a row and is applied to the current, next and full-star rows
    // alike. With full stars the last two are passed as 0, which empties their bars and leaves
    // only the current value.
    const auto showAbility = [&](int row, float barMax, const auto& value) {
        lGClubUpgradeWindowAbilityItem[row]->SetData(value(attributes), isMaxStar ? 0 : value(nextAttributes),
                                                     isMaxStar ? 0 : value(maxAttributes), barMax);
    };
    showAbility(0, ConfPvpConst::CLUB_STRENGTH_MAX,
                [&](const auto& row) { return GetDisplayStrength(row, maxAttributes, isPutter); });
    // Accuracy is scaled by 100 for display: 0.85 appears as 85.
    showAbility(1, ConfPvpConst::CLUB_ACCURACY_MAX, [](const auto& row) { return row.Accuracy * 100; });
    lGClubUpgradeWindowAbilityItem[2]->GetNode()->SetActive(!isPutter);
    showAbility(2, ConfPvpConst::CLUB_SPIN_MAX, [](const auto& row) { return static_cast<float>(row.Spin); });
}

void LGClubUpgradeWindow::RefreshPrice() {
    const auto price = LGClubs::NextStarPrice(Club().Id);
    costLayout->SetActive(price.has_value());
    upgradeBtn->GetNode()->SetActive(price.has_value());
    maxBtn->GetNode()->SetActive(!price);
    const bool canUpgrade = LGClubs::CanUpgrade(Club().Id);
    upgradeBtn->pale = !canUpgrade;
    upRedDot->SetActive(canUpgrade);
    // With no next star the stored costs keep their old values; the upgrade button that would use
    // them is hidden above.
    if (!price) return;
    piecesCost_ = {ConfPvpItemTypeEnum::GOODS, price->pieceId, price->pieceCount};
    goldCost_ = {ConfPvpItemTypeEnum::RESOURCE, static_cast<int>(ConfPvpResourceEnum::GOLD), price->gold};
    fragmentIconImage->sprite = IconUtil::GetPvpGoodsIcon(price->pieceId);
    ShowCost(fragmentNumText, piecesCost_);
    ShowCost(coinNumText, goldCost_);
    // A price without gold hides only the coin part. goldCost_ still holds 0, which a stock of 0
    // satisfies in the click check.
    coinLayoutButton->GetNode()->SetActive(price->gold > 0);
}

void LGClubUpgradeWindow::OnClickUpgradeBtn() {
    if (pendingRequest_) return;
    PlayClickAndLog(kUpgradeScreen, "OnClickUpgradeBtn");
    // Checks the price on display, pieces first: a player short of both is told about the pieces.
    for (const LGItemData* const cost : {&piecesCost_, &goldCost_}) {
        if (cost->GetNowCount() < cost->count)
            return UIUtil::ShowTip(Utility::SafeFormat(UIUtil::Local("cs_lack_item"), cost->ItemName()));
    }
    upgradeEffect->Play();
    // Each request gets a fresh number. If request 1 is given up after a reconnect and request 2
    // is running, the late reply to 1 doesn't unblock the button.
    const int request = pendingRequest_ = ++lastRequest_;
    // Taken before sending, so the log names the club that was upgraded even if the window shows
    // another one when the reply arrives.
    const ConfPvpClub& club = Club();
    LG::Network().SendUpgradeClubStar(club.Id, {this, [this, request, &club](proto::RetCode code, const auto&) {
                                                    // Comes before the check for success, so that a
                                                    // refused upgrade also frees the button.
                                                    if (pendingRequest_ == request) pendingRequest_ = 0;
                                                    if (code != proto::SUCCESS) return;
                                                    AudioManager::Instance().PlaySound(SoundId::CLUB_UPGRADED);
                                                    RefreshUI();
                                                    ReportLogManager::LogPvpClubUpgrade(club.Id, StarsOf(club));
                                                }});
}
