#include "services/ServerValidator.h"

#include "core/FibraUtil.h"
#include "core/Ports.h"
#include "core/TimeUtils.h"
#include "services/LocalAnswers.h"

namespace {
void Answer(std::function<void(bool)> callback, bool LocalAnswers::*answer, bool wanted = true) {
    if (!callback) return;
    FibraUtil::RunNextFrame(
        [callback = std::move(callback), answer, wanted] { callback(TheLocalAnswers().*answer == wanted); });
}
}  // namespace

void ServerValidator::CheckGameUpdate(std::function<void(int, std::string, std::string)> callback) {
    FibraUtil::RunNextFrame([callback = std::move(callback)] {
        const LocalAnswers& answers = TheLocalAnswers();
        if (callback && answers.updateKind >= 1)
            callback(answers.updateKind, answers.updateText, answers.updateAddress);
    });
}

void ServerValidator::OpenGm(std::function<void(bool)> callback) {
    Answer(std::move(callback), &LocalAnswers::developerTools);
}
void ServerValidator::SthFunction(std::function<void(bool)> callback) {
    Answer(std::move(callback), &LocalAnswers::adsOff, false);
}
void ServerValidator::CheckChineseIp(std::function<void(bool)> callback) {
    Answer(std::move(callback), &LocalAnswers::blockedRegion);
}

void ServerValidator::CheckActivityList() {
    FibraUtil::RunNextFrame([] { ActivityManager::RefreshActivityList(TheLocalAnswers().activities); });
}

void ServerValidator::CheckEmail(std::function<void(bool)> checkCallback) {
    FibraUtil::RunNextFrame([callback = std::move(checkCallback)] {
        if (callback) callback(false);
    });
}

void ServerValidator::UserValidCheck() {
    FibraUtil::RunNextFrame([] {
        if (TheLocalAnswers().banned) ThePorts().OpenForbidAccountUI();
    });
}

// Tours and passes open only through this answer, so the device's own clock gives it.
void ServerValidator::GetServerTime(const std::function<void(DateTime)>& successCallback, const std::function<void()>&,
                                    const std::string&) {
    TimeUtils::isGetServertime = true;
    if (successCallback) successCallback(TimeUtils::UTCNowByStartup() + TimeUtils::serverLocalTimeSpan.load());
}
