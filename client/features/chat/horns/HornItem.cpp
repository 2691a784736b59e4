/*
 * Builds the row of widgets that shows one horn. The text is split into pieces: a text piece
 * becomes a copy of the template label, a face a new sprite, and Place sets each to the right of
 * the one before. They share m_length, the end of the row in screen units, which goes back to 0
 * with each new text. The parts stay in the row until Clear destroys them; a new text doesn't do
 * that by itself.
 */
#include "client/features/chat/horns/HornItem.h"

#include <cmath>

#include "client/core/Helper.h"
#include "client/features/chat/text/MessageTokens.h"
#include "client/ui/XUIDynamicAtlas.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/text/Label.h"

namespace client {

namespace {

constexpr size_t colorCode = 8; // letters of "[ffffff]"

} // namespace

void HornItem::ChangeTextFunc(const std::string& value, const SceneObject& label) {
    m_length = 0;
    // Each text piece gets a label of its own, so the colour must be put before each of them
    // again.
    std::string color = value.starts_with('[') && value.size() >= colorCode ? value.substr(0, colorCode) : "";
    for (const LabelType& piece : ParseSymbol(value)) {
        if (piece.type == LabelType::InfoType::Face)
            Place(MakePicture(label, piece.atlasID, piece.info));
        else if (piece.type == LabelType::InfoType::Text)
            Place(MakeText(label, color + piece.info));
    }
    Helper::LogFormat("all length = {0}", m_length);
}

SceneObject* HornItem::MakeText(const SceneObject& label, const std::string& text) const {
    SceneObject* part = Copy(label, label.Parent());
    part->SetActive(true);
    part->GetComponent<Label>()->SetText(text);
    return part;
}

SceneObject* HornItem::MakePicture(const SceneObject& label, int atlas, const std::string& name) const {
    constexpr int usual = 30; // until its atlas is there
    SceneObject* part = SceneObject::Make("HornSprite", label.Parent());
    part->SetLayerOfAll(label.Layer());
    auto* sprite = part->AddComponent<Sprite>();
    sprite->SetDepth(label.GetComponent<Label>()->Depth());
    sprite->SetSize(usual, usual);
    XUIDynamicAtlas::SP().SetSprite(sprite, atlas, name, true, {});
    part->SetLocalScale(Vector3(1 / scale)); // as large as it is drawn elsewhere
    return part;
}

void HornItem::Place(SceneObject* part) {
    auto* text = part->GetComponent<Label>();
    float width = text ? std::round(text->PrintedSize().x)
                       : static_cast<float>(part->GetComponent<Sprite>()->Width()) * part->LocalScale().x;
    // Local positions are counted before the parent's scale, m_length after it. A first label 100
    // wide has its centre at 50 and adds 57.1, so the next part begins at 57.1 / 0.571 = 100.
    part->SetLocalPosition({m_length / scale + std::trunc(width / 2), 0, 0});
    m_length += width * scale;
    m_parts.emplace_back(part);
}

void HornItem::Clear() {
    for (const Ref<SceneObject>& part : m_parts) {
        if (part)
            part->Destroy();
    }
    m_parts.clear();
}

} // namespace client
