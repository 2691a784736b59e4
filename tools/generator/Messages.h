// The messages of one game system as schema/messages/ describes them; README.md there tells how it is written.
#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace tools {

// How a kind of field is called in the schema, in C++ and in FieldKind of client/protocol/layout/.
struct MessageFieldType {
    std::string_view word;
    std::string_view code;
    std::string_view kind;
    int smallestSize; // in the body
    bool byReference; // texts and bytes
};

struct MessageField {
    std::string name;
    const MessageFieldType* type; // none for a list of records
    bool isSecret = false;
    bool isLong = false;              // the list's length takes four bytes
    std::vector<MessageField> record; // what each entry of the list holds

    bool IsList() const { return !type; }
    std::string RecordName() const { return name + "_t"; }
};

struct Message {
    int subType;
    std::string className; // CBagSplit
    std::string name;      // Split
    std::vector<MessageField> fields;
    bool isForScripts = false; // no part of the client hears it

    bool IsFromClient() const { return className[0] == 'C'; }
};

struct MessageSystem {
    int id;
    std::string name;
    std::string behind;  // another system with the same id, as which bodies are read
    std::string handler; // the class that brings its messages to whoever hears them; none for those of scripts
    std::vector<Message> messages;
};

MessageSystem ReadMessageSystem(const std::filesystem::path& file);

// Fills `$name` in a piece of C++; a word that isn't given stays.
std::string FillIn(std::string_view text, std::initializer_list<std::pair<std::string_view, std::string>> words);

} // namespace tools
