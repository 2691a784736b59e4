/*
 * Asks for a message box with one, two or three buttons by sending a separate event for each
 * number; the windows that listen do the showing.
 */
#include "client/ui/services/XPopManager.h"

#include "client/core/XEventManager.h"

namespace client {

void XPopManager::AlertOneBtnWindow(const std::string& title, const std::string& content, const ButtonContent& confirm,
                                    bool isClickClose) {
    SendEvent(EEvent::MessageBox_PopOne, title, content, confirm, isClickClose);
}

void XPopManager::AlertTwoBtnWindow(const std::string& title, const std::string& content, const ButtonContent& confirm,
                                    const ButtonContent& cancel, bool isClickClose) {
    SendEvent(EEvent::MessageBox_PopTwo, title, content, confirm, cancel, isClickClose);
}

// The buttons travel in the order of the parameters, with isClickClose last. Listeners take them
// by position, so a change of order here must be made there too.
void XPopManager::AlertThreeBtnWindow(const std::string& title, const std::string& content, const ButtonContent& one,
                                      const ButtonContent& two, const ButtonContent& three, bool isClickClose) {
    SendEvent(EEvent::MessageBox_PopThree, title, content, one, two, three, isClickClose);
}

DESCRIBE(ButtonContent) {
    FIELD(Content);
    FIELD(index);
    FIELD(Del);
}

} // namespace client
