/*
 * Takes one purchase from its claim on the shared s_current slot to the payment. The constructor
 * claims the slot if it is free, Pay asks the web gate for an order number and hands the order to
 * the platform, and the destructor gives the slot back. Refuse and End can clear it in between
 * without stopping the routine that waits, so IsGoingOn has to be asked again after each wait for
 * an answer.
 */
#include "client/features/vip/charge/Purchase.h"

#include "client/app/PlatformSDKInterface.h"
#include "client/core/ask/Notices.h"
#include "client/core/Forgets.h"
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/resources/start/AppLoader.h"
#include "engine/base/Numbers.h"
#include "engine/base/TextParts.h"
#include "engine/data/Url.h"
#include "engine/objects/Frame.h"
#include "protocol/Logic.h"

namespace client {

namespace {

constexpr int failedText = 14681, busyText = 632006;

const Forgets g_purchase(&Purchase::End);

// The path is joined without a slash because it ends with one. Texts are escaped, since a "&" in a
// product's id would otherwise start a new parameter; numbers can't contain one.
std::string NumberAddress(const PlatformPayParams& order) {
    return AppLoader::m_phpGatePath + "getOrderNumber.php?spid=" + EscapeUrl(AppLoader::m_defaultSpid) +
           "&userid=" + EscapeUrl(order.roleId) + "&productId=" + EscapeUrl(order.productId) +
           "&FloatPrice=" + EscapeUrl(order.FloatPrice) + "&coinNum=" + NumberToText(order.coinNum) +
           "&price=" + NumberToText(order.price) + "&buyNum=" + NumberToText(order.buyNum) +
           "&serverId=" + EscapeUrl(order.serverId) + "&ios=0&paytype=" + NumberToText(order.payType);
}

// Gates write numbers and texts as they like, so this is no JSON: pairs with commas between them. The last number
// counts.
std::string ReadOrderNumber(std::string_view answer) {
    // For example, {"code":1,"orderId":"A7"} becomes code:1,orderId:A7, which splits into two
    // pairs and gives A7.
    std::string plain;
    for (char letter : answer) {
        if (letter != '{' && letter != '}' && letter != '"')
            plain += letter;
    }
    std::string number;
    for (std::string_view pair : SplitAt(plain, ",")) {
        std::vector<std::string_view> parts = SplitAt(pair, ":");
        // A piece without a colon has one part only, so the size is checked before the second is
        // read. The value is copied into a string, as the parts point into a local text.
        if (parts.size() > 1 && parts[0] == "orderId")
            number = parts[1];
    }
    return number;
}

} // namespace

// Construction succeeds even when the slot is taken, so the owner must ask IsGoingOn before going
// on. The time limit starts here and is shared by all requests of this purchase.
Purchase::Purchase() : m_endsAt(Frame::RealTime() + patience) {
    if (!s_current)
        s_current = this;
}

// Only the holder may clear the slot. After End a new purchase can claim it while an old one still
// waits, and the old one must not free it when destroyed.
Purchase::~Purchase() {
    if (IsGoingOn())
        End();
}

void Purchase::Refuse() {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, failedText);
    End();
}

void Purchase::TellBusy() {
    Tell(ENotice_Type::ENoitce_Type_CenterTip, busyText);
}

Routine Purchase::AnswerTo(WebRequest request) {
    co_await Until([this, request] { return request.IsDone() || !IsGoingOn() || Frame::RealTime() >= m_endsAt; });
    // A finished request counts even if the time has run out by then. A purchase that was ended
    // from elsewhere gets no notice.
    if (IsGoingOn() && !request.IsDone()) {
        Helper::Log("the web gate takes too long");
        Refuse();
    }
}

Routine Purchase::Pay(PlatformPayParams order) {
    Helper::Log("ReqOrder data begin");
    std::string address = NumberAddress(order);
    Helper::Log(address);
    WebRequest request({.address = address});
    co_await AnswerTo(request);
    if (!IsGoingOn())
        co_return;
    if (!request.Error().empty() || request.Text().empty()) {
        Helper::Log(request.Error().empty() ? "string.IsNullOrEmpty(web.text)  is null" : request.Error());
        co_return Refuse();
    }
    order.orderID = ReadOrderNumber(request.Text());
    if (order.orderID.empty()) {
        Helper::Log("data.orderID is null or empty");
        co_return Refuse();
    }
    Helper::Log("the order's number is " + order.orderID);
    LogicFunction::SendOpenCharge();
    PlatformSDKInterface::Instance().Pay(order);
    Helper::Log("LoadOrder end");
    // The slot stays taken during this wait because the caller's Purchase lives until its routine
    // ends.
    co_await RealSeconds(rest);
}

} // namespace client
