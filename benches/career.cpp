// The career's economy. Compares the time of a payment with that of the save that it causes, and the time to decide
// about a red dot with that of the look-ups for it. Also measures the memory that many grants take.
#include "Memory.h"
#include "Ratio.h"
#include "app/Careers.h"
#include "career/progression/RedDotManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfCalendarEnums.h"
#include "data/conf/ConfItemEnums.h"
#include "data/conf/ConfPeopleEnums.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/MainThreadQueue.h"
#include "facade/Belongings.h"
#include "facade/Golfers.h"

namespace {
// Grants and costs of every kind, as a long career brings them.
void GrantAndSpendItems(int i) {
    constexpr const char* kRewards[] = {"1:1:500|1:2:3",       "3:300001:1|1:201:4", "5:500001:2|7:7005:1",
                                        "2:3:1|2:7:1|6:20:10", "1:4:5|1:5:-1",       "1:3:-2|1:102:3"};
    GameLogic::Item().AddReward(kRewards[i % std::size(kRewards)], ItemChangeReason::TimeLineEvent, false);
    GameLogic::Item().CostItem(ItemData(ConfItemTypeEnum::RESOUCE, 1, 100), ItemChangeReason::BuyShop);
    GameLogic::Item().CostItem(ItemData(ConfItemTypeEnum::GOODS, 300001, 1), ItemChangeReason::BuyShop);
    if (i % 100 == 0) MainThreadQueue::RunFrame();
}
}  // namespace

int main() {
    const CareerFolder folder(std::nullopt);
    if (!StartGameWithoutWindow(folder.Path(), 1)) return 1;
    GameLogic::Role().CreateRole("Ann", "1", ConfPlayStyleEnum::BALANCED, ConfCountryEnum::US, 300001);
    RoleData& role = FastLink::RoleData();
    bool good = true;

    const auto pay = [] {
        GameLogic::Item().AddMoney(1, true);
        MainThreadQueue::Clear();
    };
    good &= CompareTimes(
        "AddMoney, saving", pay, "SaveData of the same golfer", [&] { SaveData(role); }, 1.3, &SteadySeconds);
    const auto payInTransaction = [&] {
        const SaveTransaction transaction;
        pay();
    };
    good &= CompareTimes("AddMoney within a hold", payInTransaction, "outside of one", pay, 0.05, &SteadySeconds);

    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    for (const int id : {101, 102, 601}) role.UnlockTalent(id);
    const auto& talents = ConfTable<ConfTalent2>().GetList();
    int dots = 0, unlocked = 0;
    const auto checkRedDots = [&] { dots += RedDotManager::Instance().IsHaveTalentItemRedDot(); };
    const auto lookUp = [&] {
        for (const ConfTalent2& talent : talents) unlocked += role._talentDict.contains(talent.Id);
    };
    good &= CompareTimes("the talents' red dot, off", checkRedDots, "a look-up for each talent", lookUp, 20);
    if (dots != 0 || unlocked == 0) good = false;

    const SaveTransaction transaction;  // nothing is saved, as that would disturb the measurement
    for (int i = 0; i < 1000; ++i) GrantAndSpendItems(i);
    const auto heldAfter1000 = static_cast<double>(Memory::heldBytes);
    for (int i = 1000; i < 100'000; ++i) GrantAndSpendItems(i);
    good &= CheckRatio("memory after 100,000 grants and costs", static_cast<double>(Memory::heldBytes), "B",
                       "after 1,000", heldAfter1000, 1.05);
    return good ? 0 : 1;
}
