#pragma once

#include <stdexcept>
#include <string>

namespace tools {

// Mistakes in the texts of tables, one a line: "file:line: what is wrong".
class TableError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

} // namespace tools
