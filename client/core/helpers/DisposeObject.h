// Frees what it holds exactly once: when it is told to, or else at its end.
#pragma once

#include <memory>
#include <utility>

#include "client/core/Prelude.h"

namespace client {

class DisposeObject {
public:
    virtual ~DisposeObject() = default;

    // Objects made in another way free nothing at their end, because their class is half gone by then.
    template <class T, class... Args>
    static std::shared_ptr<T> Make(Args&&... args) {
        return std::shared_ptr<T>(new T(std::forward<Args>(args)...), [](T* object) {
            object->Dispose(false);
            delete object;
        });
    }

    void Dispose() { Dispose(true); }
    void Dispose(bool Diposing) {
        if (!std::exchange(m_IsDispose, true))
            OnFree(Diposing);
    }

protected:
    // False when nobody asked for it before the end.
    virtual void OnFree(bool isManual) {}

private:
    bool m_IsDispose = false;
};

} // namespace client
