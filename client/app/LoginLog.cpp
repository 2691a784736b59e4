/*
 * Builds one web request for each step of the login and sends it off without waiting. The
 * constructor settles the system and the IP once, while sendLog reads account, platform and
 * channel afresh for each step. sendLog then signs the account, puts the address together and
 * starts Send as a coroutine.
 */
#include "client/app/LoginLog.h"

#include "client/app/LoginHandlerImpl.h"
#include "client/app/PlatformSDKCallback.h"
#include "client/boot/LoginSecrets.h"
#include "client/core/Helper.h"
#include "client/resources/start/AppLoader.h"
#include "client/toolbox/CoroutineManager.h"
#include "engine/data/Digest.h"
#include "engine/data/Url.h"
#include "engine/phone/Device.h"
#include "engine/web/WebRequest.h"

namespace client {

LoginLog::LoginLog() {
    os = TheDevice().kind == DeviceKind::Android ? 0 : 1;
    std::optional<PlatformPhoneInfoResult> phone = PlatformSDKCallback::GetPhoneInfo();
    // An IP missing from the phone's answer counts like no answer: both give the loopback address.
    ip = phone && !phone->ip.empty() ? phone->ip : "127.0.0.1";
}

void LoginLog::sendLog(int state, int page) {
    account = LoginHandlerImpl::SP().AccountName;
    spid = AppLoader::m_defaultSpid;
    adcode = AppLoader::m_chanelId;
    // Cuts the file name off the gate's address and keeps the slash: "/auth/check.php" has its
    // last slash at 5, so substr(0, 6) leaves "/auth/".
    size_t folder = AppLoader::PLATFORM_AUTH_URL.rfind('/');
    if (folder == 0 || folder == std::string::npos) {
        Helper::LogError("read develeconfig error,url null");
        return;
    }
    std::string signature = Md5(account + LoginSecrets::salt);
    CoroutineManager::StartCoroutine(Send(
        AppLoader::PLATFORM_AUTH_URL.substr(0, folder + 1) +
        FormatText("loginstate.php?spid={0}&account={1}&loginstate={2}&loginpage={3}&adcode={4}&os={5}&ip={6}&sign={7}",
                   EscapeUrl(spid), EscapeUrl(account), state, page, adcode, os, EscapeUrl(ip), signature)));
}

// Takes the text by value, since the coroutine runs on after sendLog has returned.
Routine LoginLog::Send(std::string txt) {
    WebRequest request({.address = std::move(txt), .headers = {{"Accept-Language", AppLoader::m_language}}});
    co_await request;
}

DESCRIBE(LoginLog) {
    FIELD(account);
    FIELD(spid);
    FIELD(adcode);
    FIELD(os);
    FIELD(ip);
    FIELD(sign);
    METHOD(getLogger);
    METHOD(sendLog);
    METHOD(Send);
}

} // namespace client
