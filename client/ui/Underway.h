// Marks that a call is underway, so that whoever hears of it and asks for the same once more changes nothing.
#pragma once

namespace client {

class Underway {
public:
    explicit Underway(bool& flag) : m_flag(flag) { m_flag = true; }
    ~Underway() { m_flag = false; }
    Underway(const Underway&) = delete;
    Underway& operator=(const Underway&) = delete;

private:
    bool& m_flag;
};

} // namespace client
