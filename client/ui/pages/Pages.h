// The pages of a window that has several, such as the forge. Each stands in a folder of its own and makes itself known
// from there, by its number in the window and by the template of what the player sees of it:
//
//     using ForgePages = Pages<XUTStrengthenPageBase, ForgePageType>; // beside the window
//     …
//     const ForgePages::Known<XUTStrengthenJewelPage> g_page(ForgePageType::Jewel, {6023, "JewelPage", "Gems"});
//
// The window makes the pages, and tells them when they come and go. Page.h has what most of them are made of.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/ui/pages/PageRequest.h"

namespace client {

template <class Page, class Number>
class Pages {
public:
    struct Entry {
        Number number;
        PageTemplate from;
        std::unique_ptr<Page> (*make)(const PageTemplate& from);
        void (*prepare)(); // for what has to be known before the page is first opened: once, with the window manager

        std::unique_ptr<Page> Make() const { return make(from); }
    };

    static std::vector<Entry>& All() {
        static std::vector<Entry> all;
        return all;
    }
    // None when nobody has made it known.
    static const Entry* Of(Number number) {
        auto entry = std::ranges::find(All(), number, &Entry::number);
        return entry == All().end() ? nullptr : &*entry;
    }

    template <class Made>
    static std::unique_ptr<Page> New(const PageTemplate& from) {
        auto page = std::make_unique<Made>();
        if constexpr (requires { page->From; })
            page->From = from;
        return page;
    }

    template <class Made>
    class Known {
    public:
        explicit Known(
            Number number, PageTemplate from, void (*prepare)() = [] {}) {
            All().push_back({number, std::move(from), &New<Made>, prepare});
        }
    };
};

} // namespace client
