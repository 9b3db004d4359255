// The event hub. Code that changes something raises an event here; screens and managers listen to it, so that neither
// side needs to know the other. Many files include this header, so it only forward-declares the types of other folders.
#pragma once

#include <string>

#include "core/ActionEvent.h"

// Events take these classes only by pointer or reference, so an incomplete type is enough to
// declare them. A file that follows such a pointer needs the full definition.
class Node;
// The fixed underlying type makes these enums complete here, so events can pass them by value. The
// definitions must also say `: int`, or the two declarations conflict.
enum class ConfGolfBallEnum : int;
enum class ConfPlayStyleEnum : int;
enum class ConfTalentEnum : int;
struct ConfCountry;
struct ConfTalent2;
struct RankTypeInfo;
class CrossStarItem;
class CrossStarRogueSelectItem;
namespace com::yorvi::proto {
// A file that raises an event with one of these messages must include the full message class:
// Raise also compiles RaiseLater, which keeps a copy of the message in a tuple.
class NotifyMatch1V1Start;
class NotifyMatch1V1Cancel;
class NotifyMatch1V1Strike;
class NotifyMatch1V1End;
class NotifyMatch1V1Playoff;
class NotifyMatchWeeklyInfo;
class NotifyMatchWeeklyStrike;
class NotifyMatchWeeklyHoleEnd;
class NotifyMatchWeeklyEnd;
class NotifyConquestCourseStrike;
class NotifyConquestCourseEnd;
class NotifyMatchBirdieInfo;
class NotifyMatchGreenInfo;
class NotifyMatchGreenEnd;
class NotifyMatchBirdieStrike;
class NotifyMatchBirdieEnd;
}  // namespace com::yorvi::proto

namespace proto = com::yorvi::proto;

// The nested structs only group the names. `static inline` gives the whole program one instance of
// each event, and the constexpr constructor sets it up before any code runs, so even the
// constructor of another static object may attach a listener.
struct ActionManager {
    struct Achv {};
    // An event without parameters says only that something changed. Its listeners run inside Raise
    // and must fetch the new state themselves, so store the change first and raise the event
    // afterwards.
    struct Common {
        static inline ActionEvent<void()> ResoucesChanged;
        static inline ActionEvent<void()> EnergyChanged;
        static inline ActionEvent<void()> StatusChanged;
        static inline ActionEvent<void()> RefreshMainUI;
        static inline ActionEvent<void()> RefreshMainMessage;
        static inline ActionEvent<void()> RefreshRedDot;
        static inline ActionEvent<void(bool paused)> ApplicationPause;
        static inline ActionEvent<void(bool focused)> ApplicationFocus;
        static inline ActionEvent<void()> ApplicationQuit;
        // A method attached directly must have exactly this parameter list, so it takes the bool
        // even if it ignores it. The same holds for the other events with parameters.
        static inline ActionEvent<void(bool unreadMailRemains)> RefreshEmail;
        static inline ActionEvent<void()> BallChanged;
        // Independent of UpdateData::RefreshGoods: raising one doesn't call the listeners of the
        // other.
        static inline ActionEvent<void()> GoodsChanged;
        static inline ActionEvent<void()> OnChangeLeague;
        static inline ActionEvent<void()> RefreshLoadingUIBg;
        static inline ActionEvent<void()> RefreshActivity;
    };
    struct CreateUI {
        // Raised on another thread, the event keeps its own copy of the text, so the caller's
        // string may be gone by the time the listeners run.
        static inline ActionEvent<void(const std::string& portraitIcon)> selectRole;
        // Here only the pointer is copied for a later frame, not the record. What it points to
        // must still exist when the listeners run.
        static inline ActionEvent<void(const ConfCountry* country)> selectCountry;
        static inline ActionEvent<void(ConfPlayStyleEnum)> selectStyle;
    };
    struct GolfShaft {
        static inline ActionEvent<void(int clubRecordId)> Upgrade;
        static inline ActionEvent<void()> Change;
    };
    struct I18n {
        static inline ActionEvent<void()> OnLoadLanguageI18nFile;
    };
    struct Login {
        static inline ActionEvent<void()> OnPlatformLoginFail;
        static inline ActionEvent<void()> OnPlatformLoginSuccess;
        static inline ActionEvent<void()> OnPlatformLogOut;
        static inline ActionEvent<void()> OnReconnectSuccess;
    };
    struct ChangeBallUI {
        // Passes the chosen ball, while ChangeUseBall below passes nothing and leaves it to the
        // listener to look up the ball.
        static inline ActionEvent<void(ConfGolfBallEnum)> selectBall;
        static inline ActionEvent<void()> ChangeUseBall;
    };
    struct BattlePass {
        static inline ActionEvent<void()> OnPurchaseStateChange;
        static inline ActionEvent<void()> OnPointChange;
        static inline ActionEvent<void()> AfterGetRewardQuick;
        static inline ActionEvent<void()> AfterGetReward;
        static inline ActionEvent<void()> AfterBuyLevel;
    };
    struct ChooseGift {
        static inline ActionEvent<void(int)> OnChangeSelect;
    };
    struct Tour {
        static inline ActionEvent<void()> OnRefreshList;
        static inline ActionEvent<void()> OnBattleStrokePlayHolesUIClose;
    };
    struct CrossStar {
        // The item is passed as a plain pointer without ownership. A listener that keeps it must
        // drop it before the item is destroyed.
        static inline ActionEvent<void(CrossStarItem* item)> OnSelectCrossStarItem;
        static inline ActionEvent<void(CrossStarRogueSelectItem* item)> OnSelectCrossStarRogueSelectItem;
        static inline ActionEvent<void()> AfterRogueAnimEnd;
        static inline ActionEvent<void()> AfterGetShaftGift;
    };
    struct ChristmasTreeUI {
        static inline ActionEvent<void()> AfterPurchasePack;
    };
    struct Purchase {
        static inline ActionEvent<void()> OnSdkInitStart;
        static inline ActionEvent<void()> OnSdkInitSuccess;
        // Unlike OnPurchaseFail and OnRestoreFail, this failure carries a flag, so its listeners
        // can't be shared with those two as plain methods.
        static inline ActionEvent<void(bool isRetryable)> OnSdkInitFail;
        static inline ActionEvent<void()> OnPurchaseStart;
        static inline ActionEvent<void()> OnPurchaseFail;
        static inline ActionEvent<void()> OnRestoreStart;
        static inline ActionEvent<void()> OnRestoreSuccess;
        static inline ActionEvent<void()> OnRestoreFail;
    };
    struct RewardVideoAd {
        static inline ActionEvent<void()> OnReady;
        static inline ActionEvent<void()> OnOpen;
        static inline ActionEvent<void()> OnClose;
        static inline ActionEvent<void(int errorId)> OnShowError;
    };
    struct Role {
        // The signature doesn't name its arguments, so the raising code and the listeners must
        // agree on their meaning. The compiler notices a wrong type, but not a wrong int.
        static inline ActionEvent<void(int, bool)> OnSelectRoleCreateToggleInCreateUI;
        static inline ActionEvent<void(int)> OnSelectCountryCreateToggleInCreateUI;
        static inline ActionEvent<void(int)> OnSelectPortraitCreateToggleInCreateUI;
        static inline ActionEvent<void(int)> OnSelectSaveItemInSaveUI;
        static inline ActionEvent<void()> AfterDeleteRecord;
        static inline ActionEvent<void()> OnWatchVideoGetRolePositionInSaveUI;
    };
    struct Socket {
        static inline ActionEvent<void()> OnConnectSuccess;
        static inline ActionEvent<void()> OnConnectFail;
        static inline ActionEvent<void(int errorCode)> OnOccurError;
    };
    struct UpdateData {
        // Each kind of data has its own event, so a screen that shows several kinds must attach to
        // each of them. Raising one event doesn't raise the others.
        static inline ActionEvent<void()> RefreshUser;
        static inline ActionEvent<void()> RefreshRole;
        static inline ActionEvent<void()> RefreshUserDaily;
        static inline ActionEvent<void()> RefreshAchvPoint;
        static inline ActionEvent<void()> RefreshBattlePass;
        static inline ActionEvent<void()> RefreshGoods;
        static inline ActionEvent<void()> RefreshGift;
        static inline ActionEvent<void()> RefreshClub;
        static inline ActionEvent<void()> RefreshBall;
        static inline ActionEvent<void()> RefreshAchvStats;
        static inline ActionEvent<void()> RefreshAchv;
        static inline ActionEvent<void()> RefreshRoleMatch1V1;
        static inline ActionEvent<void()> RefreshRoleMatchWeekly;
        static inline ActionEvent<void()> RefreshRoleMatchBirdie;
        static inline ActionEvent<void()> RefreshRoleMatchGreen;
        static inline ActionEvent<void()> RefreshQuest;
        static inline ActionEvent<void()> RefreshConquestCourse;
    };
    struct LGLogin {
        static inline ActionEvent<void(const std::string& message)> OnLoginFail;
    };
    struct LGMatch {
        // On the main thread the listeners get a reference to the caller's message, which is
        // certain to be valid only during the call; a listener that needs it later must copy it.
        // Raised on another thread, the message is copied and queued behind everything posted
        // before, so messages from one thread keep their order.
        static inline ActionEvent<void(const proto::NotifyMatch1V1Start&)> OnNotifyMatch1V1Start;
        static inline ActionEvent<void(const proto::NotifyMatch1V1Cancel&)> OnNotifyMatch1V1Cancel;
        static inline ActionEvent<void(const proto::NotifyMatch1V1Strike&)> OnNotifyMatch1V1Strike;
        static inline ActionEvent<void(const proto::NotifyMatch1V1End&)> OnNotifyMatch1V1End;
        static inline ActionEvent<void(const proto::NotifyMatch1V1Playoff&)> OnNotifyMatch1V1Playoff;
        static inline ActionEvent<void(const proto::NotifyMatchWeeklyInfo&)> OnNotifyMatchWeeklyInfo;
        static inline ActionEvent<void(const proto::NotifyMatchWeeklyStrike&)> OnNotifyMatchWeeklyStrike;
        static inline ActionEvent<void(const proto::NotifyMatchWeeklyHoleEnd&)> OnNotifyMatchWeeklyHoleEnd;
        static inline ActionEvent<void(const proto::NotifyMatchWeeklyEnd&)> OnNotifyMatchWeeklyEnd;
        static inline ActionEvent<void(const proto::NotifyConquestCourseStrike&)> OnNotifyConquestCourseStrike;
        static inline ActionEvent<void(const proto::NotifyConquestCourseEnd&)> OnNotifyConquestCourseEnd;
        static inline ActionEvent<void(const proto::NotifyMatchBirdieInfo&)> OnNotifyMatchBirdieInfo;
        static inline ActionEvent<void(const proto::NotifyMatchGreenInfo&)> OnNotifyMatchGreenInfo;
        static inline ActionEvent<void(const proto::NotifyMatchGreenEnd&)> OnNotifyMatchGreenEnd;
        static inline ActionEvent<void(const proto::NotifyMatchBirdieStrike&)> OnNotifyMatchBirdieStrike;
        static inline ActionEvent<void(const proto::NotifyMatchBirdieEnd&)> OnNotifyMatchBirdieEnd;
        // Carries no message, unlike the notifications above, so its listeners must take the
        // battle's data from where it is stored.
        static inline ActionEvent<void()> OnRefreshBattleData;
    };
    struct LGRank {
        // The info is passed by reference: copy it in the listener to keep it. Raising this event
        // needs the full definition of RankTypeInfo.
        static inline ActionEvent<void(const RankTypeInfo& info)> OnRankPushData;
    };
    struct LGMain {
        static inline ActionEvent<void()> OnMainMatchLeft;
        static inline ActionEvent<void()> OnMainMatchRight;
        // `from` must still exist when the listeners run. That matters if the event is raised off
        // the main thread, since the call then waits for a later frame with just the pointer.
        static inline ActionEvent<void(Node* from, int matchLevel, int coinCount)> NeedPlayCoinAddAmin;
        static inline ActionEvent<void()> RefreshMainAll;
    };
    struct TalentUI {
        static inline ActionEvent<void(const ConfTalent2* talent)> SetSelectTalent;
        static inline ActionEvent<void(const ConfTalent2* talent)> OnSelectTalent;
        // The only event here with a result, so it is a question rather than a message. With
        // several listeners, the answer of the last one attached counts. Without listeners, or off
        // the main thread, the result is null, so callers must check it.
        static inline ActionEvent<const ConfTalent2*()> GetSelectTalent;
        static inline ActionEvent<void(const ConfTalent2* talent)> OnTalentUnlock;
        static inline ActionEvent<void(const ConfTalent2* talent)> OnTalentUpgrade;
        static inline ActionEvent<void()> OnTalentTabUnlock;
    };
    struct Train {
        static inline ActionEvent<void(ConfTalentEnum)> AddTrainPoint;
        static inline ActionEvent<void()> LearnSpecialTrain;
        static inline ActionEvent<void()> LearnPersonalTrain;
    };
    struct Update {
        // An exception thrown by a listener leaves Raise at once and the listeners after it are
        // skipped. RaiseAndLogErrors calls them all.
        static inline ActionEvent<void()> OnUpdate;
        static inline ActionEvent<void()> OnSecondUpdate;
    };
    struct AllotExpUIAction {
        // Three unnamed ints: swapping two of them still compiles, so compare the order in the
        // raising code and in the listeners before changing either.
        static inline ActionEvent<void(int, int, int)> addExp;
    };
    struct SelectRoleUIAction {
        static inline ActionEvent<void()> createSlot;
        // Not the same as CreateUI::selectRole, which passes a portrait icon as a string. This one
        // passes the id of a role.
        static inline ActionEvent<void(int roleId)> selectRole;
    };
};
