// The career's economy. Compares the time of a payment with that of the save that it causes, and the time to decide
// about a red dot with that of the look-ups for it. Also measures the memory that many grants take.
#include "Memory.h"
#include "Ratio.h"
#include "app/Careers.h"
#include "career/progression/RedDotManager.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"
#include "data/save/FastLink.h"
#include "data/save/Role.h"
#include "data/save/SaveData.h"
#include "engine/base/WorkQueue.h"
#include "facade/GameLogic.h"

namespace {
// Grants and costs of every kind, as a long career brings them.
void GrantAndSpendItems(int i) {
    constexpr const char* kRewards[] = {"1:1:500|1:2:3",       "3:300001:1|1:201:4", "5:500001:2|7:7005:1",
                                        "2:3:1|2:7:1|6:20:10", "1:4:5|1:5:-1",       "1:3:-2|1:102:3"};
    GameLogic::Item().AddReward(kRewards[i % std::size(kRewards)], ItemChangeReason::TimeLineEvent, false);
    GameLogic::Item().CostItem(ItemData(ConfItemTypeEnum::RESOUCE, 1, 100), ItemChangeReason::BuyShop);
    GameLogic::Item().CostItem(ItemData(ConfItemTypeEnum::GOODS, 300001, 1), ItemChangeReason::BuyShop);
    if (i % 100 == 0) WorkQueue::RunFrame();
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
        WorkQueue::Clear();
    };
    good &= Compare("AddMoney, saving", pay, "SaveData of the same golfer", [&] { SaveData(role); }, 1.3, &Passed);
    const auto payWithin = [&] {
        const SaveTransaction hold;
        pay();
    };
    good &= Compare("AddMoney within a hold", payWithin, "outside of one", pay, 0.05, &Passed);

    FastLink::RoleMiniData().matchId = ConfMatchEnum::Tier_B;
    for (const int id : {101, 102, 601}) role.UnlockTalent(id);
    const auto& talents = ConfTable<ConfTalent2>().GetList();
    int dots = 0, unlocked = 0;
    const auto ask = [&] { dots += RedDotManager::Instance().IsHaveTalentItemRedDot(); };
    const auto lookUp = [&] {
        for (const ConfTalent2& talent : talents) unlocked += role._talentDict.contains(talent.Id);
    };
    good &= Compare("the talents' red dot, off", ask, "a look-up for each talent", lookUp, 20);
    if (dots != 0 || unlocked == 0) good = false;

    const SaveTransaction hold;  // nothing is saved, as that would disturb the measurement
    for (int i = 0; i < 1000; ++i) GrantAndSpendItems(i);
    const auto early = static_cast<double>(Memory::held);
    for (int i = 1000; i < 100'000; ++i) GrantAndSpendItems(i);
    good &= Judge("memory after 100,000 grants and costs", static_cast<double>(Memory::held), "B", "after 1,000", early,
                  1.05);
    return good ? 0 : 1;
}
