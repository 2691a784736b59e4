// The pages of a window that has several, such as the forge. Each stands in a folder of its own and makes itself known
// from there: by its number in the window, the template of what the player sees of it, and the button that leads to it:
//
//     using ForgePages = Pages<XUTStrengthenPageBase, ForgePageType>; // beside the window
//     …
//     const ForgePages::Known<XUTStrengthenJewelPage> g_page(
//         ForgePageType::Jewel, {6023, "JewelPage", "Gems"},
//         {"jewel", 13108, EUIPanel::eJewelPage, tagIconTip::enGem});
//
// The window makes the pages, and tells them when they come and go. Page.h has what most of them are made of.
#pragma once

#include <algorithm>
#include <memory>
#include <vector>

#include "client/ui/pages/PageRequest.h"

namespace client {

// A page's button in the window's column. Some windows have theirs in the template.
struct PageTab {
    const char* picture = "";
    int text = 0;
    int function = 0; // that must be open, by the number of its window
    int redDot = 0;
};

template <class Page, class Number>
class Pages {
public:
    struct Entry {
        Number number;
        PageTemplate from;
        PageTab tab;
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

    static std::vector<const Entry*> InOrder() {
        std::vector<const Entry*> all;
        for (const Entry& entry : All())
            all.push_back(&entry);
        std::ranges::sort(all, {}, &Entry::number);
        return all;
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
            Number number, PageTemplate from, PageTab tab = {}, void (*prepare)() = [] {}) {
            All().push_back({number, std::move(from), tab, &New<Made>, prepare});
        }
    };
};

} // namespace client
