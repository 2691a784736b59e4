/*
 * Ties pages and list entries to scene objects and switches, fills or destroys them through those
 * objects; without an object the calls do nothing.
 */
#include "client/ui/XUIBase.h"

namespace client {

void XUIBase::OnCreate(SceneObject* root) {
    m_root = root;
    AutoInject();
}

void XUIBase::AutoInject() {
    if (m_root)
        FillFromChildren(*this, *m_root);
}

// Goes through the virtual Show and Hide, so a page that overrides those is switched correctly
// from here too.
void XUIBase::SetShow(bool isShown) {
    if (isShown)
        Show();
    else
        Hide();
}

void XUIBase::Show() {
    if (m_root)
        m_root->SetActive(true);
}

void XUIBase::Hide() {
    if (m_root)
        m_root->SetActive(false);
}

void XUIBase::Destroy() {
    if (m_root)
        m_root->Destroy();
}

void XUIItemBase::initUI(SceneObject* transform) {
    transfrom = transform;
    gameObject = transform;
}

void XUIItemBase::setActive(bool isActive) {
    if (gameObject)
        gameObject->SetActive(isActive);
}

DESCRIBE(XUIBase) {}

DESCRIBE(XUIItemBase) {
    FIELD(gameObject);
    FIELD(transfrom);
}

} // namespace client
