// The parts that large windows are made of: pages around one of the window's objects, and entries of lists.
#pragma once

#include <vector>

#include "client/ui/XUIEventLister.h"

namespace client {

// A page. Its CHILD fields are filled from below its object.
class XUIBase : public Object {
    DESCRIBED(XUIBase, Object)

public:
    virtual void OnCreate(SceneObject* root);
    virtual void SetShow(bool isShown);
    virtual void Update() {}
    virtual void Show();
    virtual void Hide();
    // With its object.
    virtual void Destroy();
    virtual void InitData(int data) { m_data = data; }
    virtual void HandleScroll(bool isScrolling) {}
    virtual void UpdateData(Arguments args) {}

    void AutoInject();

protected:
    Ref<SceneObject> m_root;
    int m_data = 0;
};

class XUIItemBase : public Object {
    DESCRIBED(XUIItemBase, Object)

public:
    Ref<SceneObject> gameObject;
    Ref<SceneObject> transfrom;

    virtual void initUI(SceneObject* transform);
    virtual void initEvent() {}
    virtual void clean() { gameObject = nullptr; }
    virtual void dispose() {}
    virtual void setActive(bool isActive);
};

// Keeps a list of entries: makes those that are missing from a template and hides those that are too many.
class XUIItemSetDataUtil {
public:
    using ClickCallback = Callback<void(XUIItemBase* item)>;

    // The list owns the entries, also those that are hidden. Answers it as it then is.
    template <class Item>
    static std::vector<Item*> Create(int count, std::vector<std::unique_ptr<Item>>& items, SceneObject* parent,
                                     const SceneObject* itemTemplate, const ClickCallback& onClick) {
        for (int missing = count - static_cast<int>(items.size()); missing > 0; --missing) {
            SceneObject* object = itemTemplate ? Copy(*itemTemplate) : nullptr;
            if (!object)
                continue;
            object->SetParentKeepWorld(parent);
            Item* item = items.emplace_back(std::make_unique<Item>()).get();
            item->initUI(object);
            XUIEventLister::Get(object, item)->onClick =
                Callback<void(Value)>([onClick](const Value& sender) { onClick(sender.As<XUIItemBase*>()); });
        }
        std::vector<Item*> all;
        for (const std::unique_ptr<Item>& item : items) {
            item->setActive(static_cast<int>(all.size()) < count);
            all.push_back(item.get());
        }
        return all;
    }
};

} // namespace client
