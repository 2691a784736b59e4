/*
 * Reads the schema of one message system into plain structs, and fills names into pieces of C++
 * for generated code. The parser moves a cursor of line and word over what ReadSchema returned:
 * each Take gives one word and steps on, and the grammar methods call one another from system to
 * message to field. Mistakes leave as a SchemaError with the line of the word taken last.
 */
#include "tools/generator/Messages.h"

#include <algorithm>
#include <charconv>
#include <set>

#include "tools/generator/Generator.h"

namespace tools {

namespace {

// Fields keep pointers to these entries, so the table must live as long as the program.
constexpr MessageFieldType fieldTypes[] = {
    {"u8", "uint8_t", "UInt8", 1, false},    {"i8", "int8_t", "Int8", 1, false},
    {"u16", "uint16_t", "UInt16", 2, false}, {"i16", "int16_t", "Int16", 2, false},
    {"u32", "uint32_t", "UInt32", 4, false}, {"i32", "int32_t", "Int32", 4, false},
    {"u64", "uint64_t", "UInt64", 8, false}, {"i64", "int64_t", "Int64", 8, false},
    {"f32", "float", "Float", 4, false},     {"bool", "bool", "Bool", 1, false},
    {"str", "MessageText", "Text", 3, true}, {"blob", "MessageBytes", "Bytes", 2, true},
};

// Walks through the words of the schema, and tells mistakes with their line.
class MessageParser {
public:
    explicit MessageParser(const std::filesystem::path& file) : m_file(file), m_lines(ReadSchema(file)) {}

    MessageSystem Read() {
        if (AtEnd() || Take() != "system")
            Fail("the schema begins with `system ID NAME`");
        // Braces evaluate from left to right, which makes sure that the number is taken before the
        // name.
        MessageSystem system{TakeByte(), Take(), {}, {}, {}};
        // A word index above 0 means that the cursor is still in the first line, as Take sets it
        // to 0 when a line is used up.
        while (!AtEnd() && m_word > 0) {
            std::string word = Take();
            if (word == "behind")
                system.behind = Take();
            else if (word == "handler")
                system.handler = Take();
            else
                Fail("`" + word + "` is neither `behind` nor `handler`");
        }
        while (!AtEnd())
            system.messages.push_back(ReadMessage(system.name));
        return system;
    }

private:
    Message ReadMessage(const std::string& system) {
        Message message{TakeByte(), Take(), {}, {}, false};
        const std::string& name = message.className;
        // For the system Bag, "CBagSplit" and "SBagSplit" pass; "BagSplit" and "CItemSplit" don't.
        if ((name[0] != 'C' && name[0] != 'S') || name.compare(1, system.size(), system) != 0)
            Fail(name + " must begin with C" + system + " or S" + system);
        // The key is the direction with the number, such as "C3". Client and server may both use
        // 3, but neither of them twice.
        if (!m_known.insert(name.substr(0, 1) + std::to_string(message.subType)).second)
            Fail(name + " has the number of another message");
        // Cuts off the direction and the system: "CBagSplit" becomes "Split".
        message.name = name.substr(1 + system.size());
        if (!AtEnd() && m_word > 0 && Peek() == "scripts") {
            if (message.IsFromClient())
                Fail("the client sends " + name + " and hears nothing of it");
            Take();
            message.isForScripts = true;
        }
        // Indented lines go on with the message of the line above.
        while (!AtEnd() && (m_word > 0 || m_lines[m_line].indent > 0))
            AddField(message.fields, ReadField(true));
        return message;
    }

    // `name:type`, `name:type:secret`, `name[u8] { … }` or `name[i32] { … }`.
    MessageField ReadField(bool mayBeList) {
        std::string word = Take();
        // The brace must be a word of its own, with a blank before it. It is taken only when the
        // length is one of the two allowed.
        if (size_t bracket = word.find('['); bracket != std::string::npos) {
            std::string length = word.substr(bracket);
            if (!mayBeList || (length != "[u8]" && length != "[i32]") || Take() != "{")
                Fail("a list is written `name[u8] { … }` or `name[i32] { … }` and holds no other list");
            MessageField list{word.substr(0, bracket), nullptr, false, length == "[i32]", {}};
            // Line ends and indents don't matter inside the braces. If the closing one is missing,
            // Peek fails at the end of the text, so the loop can't run on.
            while (Peek() != "}")
                AddField(list.record, ReadField(false));
            Take();
            return list;
        }
        // "gold:u32:secret" gives the name "gold", the rest "u32:secret" and the type "u32".
        // Without a colon the rest is empty, which matches no type and is refused below.
        std::string name = word.substr(0, word.find(':'));
        std::string rest = word.substr(std::min(name.size() + 1, word.size()));
        std::string typeWord = rest.substr(0, rest.find(':'));
        bool isSecret = rest == typeWord + ":secret";
        auto type = std::find_if(std::begin(fieldTypes), std::end(fieldTypes),
                                 [&](const MessageFieldType& known) { return known.word == typeWord; });
        // The second test refuses anything behind the type but ":secret", such as
        // "gold:u32:hidden".
        if (type == std::end(fieldTypes) || (rest != typeWord && !isSecret))
            Fail("`" + word + "` is no field");
        return {name, type, isSecret, false, {}};
    }

    // Compares only within one list of fields, so an entry of a list may reuse a name that the
    // message has outside.
    void AddField(std::vector<MessageField>& fields, MessageField field) {
        for (const MessageField& other : fields) {
            if (other.name == field.name)
                Fail("there are two fields " + field.name);
        }
        fields.push_back(std::move(field));
    }

    bool AtEnd() const { return m_line == m_lines.size(); }

    const std::string& Peek() const {
        if (AtEnd())
            Fail("the text ends too early");
        return m_lines[m_line].words[m_word];
    }

    // Steps to the next line as soon as the last word of a line is taken. The cursor thus rests on
    // a word or at the end, never behind a line's last word; ReadSchema gives no line without
    // words.
    std::string Take() {
        std::string word = Peek();
        if (++m_word == m_lines[m_line].words.size()) {
            ++m_line;
            m_word = 0;
        }
        return word;
    }

    // "0" and "255" pass; "256", "-1" and "7x" are refused.
    int TakeByte() {
        std::string word = Take();
        int number = -1;
        auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
        if (error != std::errc() || end != word.data() + word.size() || number < 0 || number > 255)
            Fail("`" + word + "` is no number from 0 to 255");
        return number;
    }

    [[noreturn]] void Fail(const std::string& text) const {
        // At word 0 the cursor has already left the line of the word taken last, so that line is
        // the one before. This also holds at the end of the text, where m_line is no valid index.
        size_t line = m_word == 0 && m_line > 0 ? m_line - 1 : m_line; // of the word taken last
        throw SchemaError(m_file, m_lines.empty() ? 0 : m_lines[line].number, text);
    }

    std::filesystem::path m_file;
    std::vector<SchemaLine> m_lines;
    size_t m_line = 0;
    size_t m_word = 0;
    std::set<std::string> m_known;
};

} // namespace

MessageSystem ReadMessageSystem(const std::filesystem::path& file) {
    return MessageParser(file).Read();
}

std::string FillIn(std::string_view text, std::initializer_list<std::pair<std::string_view, std::string>> words) {
    std::string result;
    while (!text.empty()) {
        size_t start = std::min(text.find('$'), text.size());
        result += text.substr(0, start);
        text.remove_prefix(start);
        if (text.empty())
            break;
        // The first given word that fits wins, even if the name in the text is longer: with "name"
        // before "nameOf", "$nameOf" becomes the value of "name" and "Of". The longer one must be
        // given first.
        auto word = std::find_if(words.begin(), words.end(),
                                 [&](const auto& word) { return text.substr(1, word.first.size()) == word.first; });
        if (word != words.end()) {
            // What is filled in isn't searched again, so a "$" inside a value stays as it is.
            result += word->second;
            text.remove_prefix(1 + word->first.size());
        } else {
            // Only the "$" is consumed; the name behind it is copied as ordinary text in the next
            // round.
            result += '$';
            text.remove_prefix(1);
        }
    }
    return result;
}

} // namespace tools
