// Keys by the numbers that settings and scripts know them by. Keys that print a letter have its code: Key('a').
#pragma once

namespace engine {

enum class Key {
    None = 0,
    Backspace = 8,
    Tab = 9,
    Return = 13,
    Escape = 27, // also the back key of a phone
    Space = 32,
    BackQuote = 96,
    Delete = 127,
    Up = 273,
    Down = 274,
    Right = 275,
    Left = 276,
    Insert = 277,
    Home = 278,
    End = 279,
    PageUp = 280,
    PageDown = 281,
    F1 = 282, // to F12 in a row
    F5 = 286,
    F12 = 293,
    RightShift = 303,
    LeftShift = 304,
    RightControl = 305,
    LeftControl = 306,
    RightAlt = 307,
    LeftAlt = 308,
    Count = 320
};

} // namespace engine
