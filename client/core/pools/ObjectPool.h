// Pools of plain objects with functions that make a new one and clean a used one. Pool.h has a third kind, which
// gives objects back as they are.
#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

#include "client/core/Prelude.h"

namespace client {

// Cleans an object both when it comes back and when it goes out again.
template <class T>
class ObjectPool {
public:
    using CreateFunc = std::function<std::shared_ptr<T>()>;
    using ResetFunc = std::function<void(T& object)>;

    // Makes so many objects at once. Without a function to create them, T's default constructor does.
    void Init(int size, CreateFunc onCreateFunc = nullptr, ResetFunc onResetFunc = nullptr) {
        m_onCreateFunc = onCreateFunc ? std::move(onCreateFunc) : [] { return std::make_shared<T>(); };
        m_onResetFunc = std::move(onResetFunc);
        m_objStack.clear();
        for (int i = 0; i < size; ++i)
            m_objStack.push_back(m_onCreateFunc());
    }

    // None before Init.
    std::shared_ptr<T> GetObject() {
        if (m_objStack.empty())
            return m_onCreateFunc ? m_onCreateFunc() : nullptr;
        std::shared_ptr<T> object = std::move(m_objStack.back());
        m_objStack.pop_back();
        Reset(*object);
        return object;
    }

    void Store(std::shared_ptr<T> obj) {
        if (!obj || !m_onCreateFunc)
            return;
        Reset(*obj);
        m_objStack.push_back(std::move(obj));
    }

    void Clear() { m_objStack.clear(); }
    int Count() const { return static_cast<int>(m_objStack.size()); }
    // The kept objects, the one stored last first.
    std::vector<std::shared_ptr<T>> GetIter() const { return {m_objStack.rbegin(), m_objStack.rend()}; }

private:
    void Reset(T& object) {
        if (m_onResetFunc)
            m_onResetFunc(object);
    }

    std::vector<std::shared_ptr<T>> m_objStack;
    CreateFunc m_onCreateFunc;
    ResetFunc m_onResetFunc;
};

// The same with an end: after Clear it gives and takes nothing any more. It begins with one object at the least; its
// size only limits how many it begins with.
template <class T>
class ClassPool {
public:
    using CreateFunc = typename ObjectPool<T>::CreateFunc;
    using ResetFunc = typename ObjectPool<T>::ResetFunc;

    explicit ClassPool(int poolSize, CreateFunc createFunc = nullptr, ResetFunc resetAction = nullptr)
        : ClassPool(poolSize, 1, std::move(createFunc), std::move(resetAction)) {}
    ClassPool(int poolSize, int initSize, CreateFunc createFunc = nullptr, ResetFunc resetAction = nullptr) {
        m_pool.Init(std::max(1, std::min(poolSize, initSize)), std::move(createFunc), std::move(resetAction));
    }

    std::shared_ptr<T> Pop() { return m_pool.GetObject(); }
    void Push(std::shared_ptr<T> obj) { m_pool.Store(std::move(obj)); }
    void Clear() {
        m_pool = {};
        m_Valid = false;
    }
    int Count() const { return m_pool.Count(); }
    bool Valid() const { return m_Valid; }

private:
    ObjectPool<T> m_pool;
    bool m_Valid = true;
};

} // namespace client
