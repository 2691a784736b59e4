// What the web gate sells for real money. An order takes price and contents from here, whatever a client says.
#pragma once

#include <span>
#include <string>
#include <string_view>

namespace sandbox {

struct Product {
    const char* id;
    const char* name;
    const char* description;
    const char* price;
    int picture; // in uiatlas_62930

    // Yuanbao. The first purchase brings as much again, and reaches a goal (a row of XCfgAchieve).
    int yuanbao = 0;
    int goal = 0;
    // A gift, which each character can buy once: the number by which clients know it, and the row of XCfgGameParam with
    // what it holds.
    int gift = 0;
    int contents = 0;
};

std::span<const Product> Products();
const Product* FindProduct(std::string_view id); // none when it isn't sold

// As the gate writes them: all values are texts. Ways to pay that end with 2 are those of scripts, which sell gifts.
std::string ListProducts(std::string_view payType, int language);

} // namespace sandbox
