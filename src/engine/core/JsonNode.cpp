#include "engine/core/JsonNode.h"

#include "engine/core/Fields.h"
#include "engine/core/FindIn.h"
#include "engine/core/Text.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <utility>

namespace {

constexpr std::string_view jsonBlanks = " \n\r\t";

// JSON writes characters beyond 16 bits as two halves.
bool IsUpperHalf(unsigned code) { return code >= 0xD800 && code < 0xDC00; }
bool IsLowerHalf(unsigned code) { return code >= 0xDC00 && code < 0xE000; }

void AppendUtf8(std::string& text, unsigned code) {
    const auto byte = [&text](unsigned value) { text += static_cast<char>(value); };
    if (code < 0x80) {
        byte(code);
    } else if (code < 0x800) {
        byte(0xC0 | code >> 6);
        byte(0x80 | (code & 63));
    } else {
        if (code < 0x10000) {
            byte(0xE0 | code >> 12);
        } else {
            byte(0xF0 | code >> 18);
            byte(0x80 | (code >> 12 & 63));
        }
        byte(0x80 | (code >> 6 & 63));
        byte(0x80 | (code & 63));
    }
}

// The length of the UTF-8 character at the beginning; 0 when there is none.
std::size_t CountBytes(std::string_view text) {
    const auto byte = [text](std::size_t i) {
        return i < text.size() ? static_cast<unsigned char>(text[i]) : 0u;
    };
    const unsigned first = byte(0);
    const std::size_t count = first < 0x80                    ? 1
                              : first >= 0xC2 && first < 0xE0 ? 2
                              : first >= 0xE0 && first < 0xF0 ? 3
                              : first >= 0xF0 && first < 0xF5 ? 4
                                                              : 0;
    for (std::size_t i = 1; i < count; ++i) {
        if ((byte(i) & 0xC0) != 0x80) {
            return 0;
        }
    }
    // Not allowed: numbers that have a shorter form, halves, and numbers beyond the last character.
    const unsigned second = byte(1);
    const bool isWrong = (first == 0xE0 && second < 0xA0) || (first == 0xED && second >= 0xA0) ||
                         (first == 0xF0 && second < 0x90) || (first == 0xF4 && second >= 0x90);
    return isWrong ? 0 : count;
}

// Only the beginning of a long word: a damaged file may be all one word.
std::string Quoted(std::string_view word) {
    const std::string_view begin = FirstCharacters(word, 40);
    return "\"" + std::string(begin) + (begin == word ? "\"" : "...\"");
}

class Parser {
public:
    explicit Parser(std::string_view text) : _rest(text) {}

    JsonNode Document() {
        _rest = WithoutStart(_rest, "\uFEFF");
        while (_rest.ends_with('\0')) {
            _rest.remove_suffix(1);
        }
        JsonNode node = Value(0);
        SkipBlanks();
        if (!_rest.empty()) {
            Fail("something follows after the end");
        }
        return node;
    }

private:
    static constexpr int deepest = 200;  // of nested objects

    [[noreturn]] void Fail(std::string what) const { throw BrokenJson{_line, "", std::move(what)}; }

    void SkipBlanks() {
        while (!_rest.empty() && jsonBlanks.find(_rest[0]) != jsonBlanks.npos) {
            _line += _rest[0] == '\n';
            _rest.remove_prefix(1);
        }
    }

    bool Take(char wanted) {
        SkipBlanks();
        if (!_rest.starts_with(wanted)) {
            return false;
        }
        _rest.remove_prefix(1);
        return true;
    }

    JsonNode Value(int depth) {
        if (depth > deepest) {
            Fail("too many values inside each other");
        }
        SkipBlanks();
        JsonNode node;
        node.line = _line;
        if (Take('{')) {
            node.kind = JsonNode::Kind::Record;
            Members(node, '}', depth);
        } else if (Take('[')) {
            node.kind = JsonNode::Kind::List;
            Members(node, ']', depth);
        } else if (Take('"')) {
            node.kind = JsonNode::Kind::Text;
            node.text = Text();
        } else {
            Word(node);
        }
        return node;
    }

    void Members(JsonNode& node, char end, int depth) {
        if (Take(end)) {
            return;
        }
        do {
            std::string name = node.kind == JsonNode::Kind::Record ? Name() : "";
            try {
                node.members.push_back(Value(depth + 1));
            } catch (BrokenJson& broken) {
                const std::string index = "[" + std::to_string(node.members.size()) + "]";
                broken.path.insert(0, node.kind == JsonNode::Kind::Record ? "." + name : index);
                throw;
            }
            node.members.back().name = std::move(name);
        } while (Take(','));
        if (!Take(end)) {
            Fail(std::string("expected ',' or '") + end + "'");
        }
    }

    std::string Name() {
        if (!Take('"')) {
            Fail("expected a member's name in quotes");
        }
        std::string name = Text();
        if (!Take(':')) {
            Fail("expected ':' after " + Quoted(name));
        }
        return name;
    }

    void Word(JsonNode& node) {
        const std::size_t end = std::min(_rest.find_first_of(",:]}[{\" \n\r\t"), _rest.size());
        node.text = _rest.substr(0, end);
        if (node.text == "true" || node.text == "false") {
            node.kind = JsonNode::Kind::Bool;
        } else if (IsJsonNumber(node.text)) {
            node.kind = JsonNode::Kind::Number;
        } else if (node.text != "null") {
            Fail(node.text.empty() ? "expected a value" : Quoted(node.text) + " is no value");
        }
        _rest.remove_prefix(end);
    }

    std::string Text() {
        std::string text;
        while (true) {
            const std::size_t end = CountPlainBytes(_rest);
            if (end == _rest.size() || _rest[end] == '\n') {
                Fail("a text without an end");
            }
            if (_rest[end] != '"' && _rest[end] != '\\') {
                Fail("a text with a byte that belongs to no letter");
            }
            text += _rest.substr(0, end);
            const bool escape = _rest[end] == '\\';
            _rest.remove_prefix(end + 1);
            if (!escape) {
                return text;
            }
            Escape(text);
        }
    }

    void Escape(std::string& text) {
        constexpr std::string_view escapes = "\"\\/bfnrt";
        constexpr std::string_view meant = "\"\\/\b\f\n\r\t";
        if (_rest.starts_with('u')) {
            _rest.remove_prefix(1);
            AppendUtf8(text, Letter());
            return;
        }
        const std::size_t known = _rest.empty() ? escapes.npos : escapes.find(_rest[0]);
        if (known == escapes.npos) {
            Fail("a \\ with nothing that it could stand for");
        }
        text += meant[known];
        _rest.remove_prefix(1);
    }

    // A half without the other becomes the replacement character.
    unsigned Letter() {
        unsigned code = Hex();
        if (IsUpperHalf(code) && _rest.starts_with("\\u")) {
            const std::string_view before = _rest;
            _rest.remove_prefix(2);
            if (const unsigned lower = Hex(); IsLowerHalf(lower)) {
                return 0x10000 + ((code - 0xD800) << 10) + (lower - 0xDC00);
            }
            _rest = before;
        }
        return IsUpperHalf(code) || IsLowerHalf(code) ? 0xFFFD : code;
    }

    unsigned Hex() {
        const std::string_view digits = _rest.substr(0, 4);
        const char* end = digits.data() + digits.size();
        unsigned code = 0;
        if (digits.size() < 4 || std::from_chars(digits.data(), end, code, 16).ptr != end) {
            Fail("\\u needs four digits");
        }
        _rest.remove_prefix(4);
        return code;
    }

    std::string_view _rest;
    int _line = 1;
};

void Append(std::string& json, const JsonNode& node) {
    using Kind = JsonNode::Kind;
    if (node.kind == Kind::List || node.kind == Kind::Record) {
        const bool record = node.kind == Kind::Record;
        json += record ? '{' : '[';
        for (const JsonNode& member : node.members) {
            json += &member == &node.members.front() ? "" : ",";
            if (record) {
                AppendQuoted(json, member.name);
                json += ':';
            }
            Append(json, member);
        }
        json += record ? '}' : ']';
    } else if (node.kind == Kind::Text || node.kind == Kind::Cell) {
        AppendQuoted(json, node.text);
    } else {
        json += node.kind == Kind::Null ? "null" : node.text;
    }
}

}  // namespace

const JsonNode* JsonNode::Find(std::string_view member) const {
    return FindIn(members, member, &JsonNode::name);
}

JsonNode ParseJson(std::string_view text) { return Parser(text).Document(); }

std::string WriteJson(const JsonNode& node) {
    std::string json;
    Append(json, node);
    return json;
}

void VisitField(Fields& fields, JsonNode& value) { fields.Other(IdOf<JsonNode>(), &value); }

// A byte that belongs to no character becomes the replacement character, or nobody could read the rest.
void AppendQuoted(std::string& json, std::string_view text) {
    json += '"';
    for (;;) {
        const std::size_t plain = CountPlainBytes(text);
        json += text.substr(0, plain);
        if (plain == text.size()) {
            break;
        }
        const char c = text[plain];
        if (c == '"' || c == '\\') {
            json += '\\';
            json += c;
        } else {
            const unsigned number = static_cast<unsigned char>(c);
            json += c == '\n' ? "\\n" : fmt::format("\\u{:04x}", number < 32 ? number : 0xFFFD);
        }
        text.remove_prefix(plain + 1);
    }
    json += '"';
}

bool IsJsonNumber(std::string_view text) {
    const auto take = [&text](std::string_view any) {
        const bool taken = !text.empty() && any.find(text[0]) != any.npos;
        text.remove_prefix(taken);
        return taken;
    };
    const auto digits = [&text] {
        const std::size_t count = std::min(text.find_first_not_of("0123456789"), text.size());
        text.remove_prefix(count);
        return count;
    };
    take("-");
    const bool zero = text.starts_with('0');
    const std::size_t whole = digits();
    if (whole == 0 || (zero && whole > 1) || (take(".") && digits() == 0)) {
        return false;
    }
    if (take("eE")) {
        take("+-");
        if (digits() == 0) {
            return false;
        }
    }
    return text.empty();
}

std::size_t CountPlainBytes(std::string_view text) {
    std::size_t count = 0;
    while (count < text.size()) {
        const auto next = static_cast<unsigned char>(text[count]);
        const std::size_t bytes = CountBytes(text.substr(count));
        if (bytes == 0 || next < 0x20 || next == '"' || next == '\\') {
            break;
        }
        count += bytes;
    }
    return count;
}
