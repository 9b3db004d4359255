/*
 * Turns the experience of an ability into a level by means of the table of levels. CheckLevel
 * derives the other numbers from CurExp, so it has to run after each change of CurExp; AddExp does
 * this itself, the constructor only if asked.
 */
#include "data/save/UserAbility.h"

#include <algorithm>

#include "core/MissingData.h"
#include "data/conf/ConfAbilities.h"
#include "data/conf/ConfigManger.h"

UserAbility::UserAbility(ConfAbilityEnum id, int curExp, bool checkLevel) : Id(id), CurExp(curExp) {
    if (checkLevel) CheckLevel();
}

UserAbility UserAbility::Create(ConfAbilityEnum id, int level) {
    const auto& rows = ConfTable<ConfAbilityLevel>().GetList();
    const auto row = std::ranges::find(rows, level, &ConfAbilityLevel::Level);
    if (row == rows.end()) throw MissingDataError("no ability level " + std::to_string(level));
    return UserAbility(id, row->TotalExp + 1);
}

// A level is reached with one point more than the TotalExp in its row.
void UserAbility::CheckLevel() {
    const ConfAbilityLevel* reached = nullptr;
    const ConfAbilityLevel* next = nullptr;
    for (const ConfAbilityLevel& row : ConfTable<ConfAbilityLevel>().GetList()) {
        // Needs rows in rising order of TotalExp. With rows at 0, 100 and 250, a CurExp of 100
        // still belongs to the first, while 101 reaches the second with a NowLevelExp of 1.
        if (row.TotalExp >= CurExp) {
            next = &row;
            break;
        }
        reached = &row;
    }
    Level = reached ? reached->Level : 0;
    NowLevelExp = CurExp - (reached ? reached->TotalExp : 0);
    IsMaxLevel = !next;
    NextLevelExp = next ? next->UpgradeExp : 0;
}

int UserAbility::AddExp(int addExp) {
    const int before = Level;
    CurExp += addExp;
    CheckLevel();
    return Level - before;
}

float UserAbility::FillAmount() const {
    if (IsMaxLevel) return 1;
    // NextLevelExp is also 0 until CheckLevel has run; the test avoids dividing by it.
    return NextLevelExp == 0 ? 0 : static_cast<float>(NowLevelExp) / static_cast<float>(NextLevelExp);
}

const ConfAbility* UserAbility::Cfg() const { return ConfTable<ConfAbility>().GetByID(Id); }

std::string UserAbility::Name() const {
    const ConfAbility* const row = Cfg();
    return row ? row->Name.Text() : "";
}
