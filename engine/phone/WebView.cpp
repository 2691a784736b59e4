/*
 * Accepts a web address and counts the page as loaded later, without fetching anything. A refused
 * address leaves the previous one in place.
 */
#include "engine/phone/WebView.h"

#include "engine/base/Log.h"
#include "engine/phone/AnswerLater.h"

namespace engine {

DESCRIBE(WebView) {
    FIELD(top);
    FIELD(left);
    FIELD(bottom);
    FIELD(right);
    FIELD(showWhenLoaded);
    PROPERTY(address, Address, Load);
    METHOD(Load);
    METHOD(Show);
    METHOD(Hide);
}

void WebView::Load(std::string address) {
    if (!address.starts_with("http://") && !address.starts_with("https://")) {
        LogError("The web view opens no such address: {}", address);
        return;
    }
    m_address = std::move(address);
    AnswerLater(0, [loaded = Callback<void()>(this, &WebView::OnLoaded)] { loaded(); });
}

void WebView::OnLoaded() {
    // This can only turn the view on: without showWhenLoaded, a page that is already shown stays
    // shown.
    m_shown |= showWhenLoaded;
}

} // namespace engine
