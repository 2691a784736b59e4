// One kind of money that members give to their guild: a field with buttons that counts it in units. It never asks for
// more than the player can pay.
#pragma once

#include <cstdint>
#include <string>

#include "client/core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/widgets/inputs/TextInput.h"

namespace client {

class XCfgGuild;

// Rows of the table XCfgGuild.
enum class GuildDonateType { CoinDonate = 2, DiamondDonate = 3, GuildWarDonate = 4 };

class XGuildDonateItem : public Object {
    DESCRIBED(XGuildDonateItem, Object)

public:
    XGuildDonateItem(SceneObject& row, GuildDonateType type);

    // In units. What is no number, or less than 0, counts as 0.
    int GetDonateValue() const;
    void ReSetDonateValue() { Write(0); }
    // As the table has them; 0 without a row.
    int GetDonateType() const;
    int GetDonateRate() const;
    int GetFundRate() const;
    // Takes back what he can't pay, and says so when he can't pay anything.
    void JudgeInput(uint32_t requested);

    void OnTextChange(TextInput*);
    void OnClickSubBtn(SceneObject*);
    void OnClickAddBtn(SceneObject*);
    void OnClickMaxBtn(SceneObject*); // what the day still allows

private:
    const XCfgGuild* Row() const;
    int64_t Money() const;
    void Write(int64_t value);
    void Choose(int value);

    Ref<TextInput> m_uiInput;
    GuildDonateType m_donateType;
    std::string m_written; // by this class, not by the player
};

} // namespace client
