#include "engine/core/Json.h"

#include "engine/core/Base64.h"
#include "engine/core/BigInt.h"
#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>

namespace {

// A text of JSON as a tree that still knows its lines and the order of its members.
struct Node {
    enum class Kind { Null, Bool, Number, Text, List, Record };

    Kind kind = Kind::Null;
    int line = 0;
    std::string text;  // of a text its content, else the letters of the file
    std::string name;  // as a member of a record
    std::vector<Node> members;

    const Node* Find(std::string_view wanted) const {
        for (const Node& member : members) {
            if (member.name == wanted) {
                return &member;
            }
        }
        for (const Node& member : members) {
            if (EqualIgnoreCase(member.name, wanted)) {
                return &member;
            }
        }
        return nullptr;
    }
};

constexpr std::string_view kindNames[] = {"nothing", "true or false", "a number",
                                          "a text",  "a list",        "a record"};

struct BrokenJson {
    int line;
    std::string what;
};

class Parser {
public:
    explicit Parser(std::string_view text) : _rest(text) {}

    Node Document() {
        if (_rest.starts_with("\xEF\xBB\xBF")) {
            _rest.remove_prefix(3);
        }
        Node node = Value(0);
        SkipBlanks();
        if (!_rest.empty()) {
            Fail("something follows after the end");
        }
        return node;
    }

private:
    static constexpr int deepest = 200;

    [[noreturn]] void Fail(std::string what) const { throw BrokenJson{_line, std::move(what)}; }

    void SkipBlanks() {
        while (!_rest.empty() &&
               (_rest[0] == ' ' || _rest[0] == '\n' || _rest[0] == '\r' || _rest[0] == '\t')) {
            _line += _rest[0] == '\n';
            _rest.remove_prefix(1);
        }
    }

    bool Take(char wanted) {
        SkipBlanks();
        if (_rest.empty() || _rest[0] != wanted) {
            return false;
        }
        _rest.remove_prefix(1);
        return true;
    }

    Node Value(int depth) {
        if (depth > deepest) {
            Fail("too many values inside each other");
        }
        SkipBlanks();
        Node node;
        node.line = _line;
        if (Take('{')) {
            Members(node, Node::Kind::Record, '}', depth);
        } else if (Take('[')) {
            Members(node, Node::Kind::List, ']', depth);
        } else if (Take('"')) {
            node.kind = Node::Kind::Text;
            node.text = Text();
        } else {
            Word(node);
        }
        return node;
    }

    void Members(Node& node, Node::Kind kind, char end, int depth) {
        node.kind = kind;
        if (Take(end)) {
            return;
        }
        do {
            std::string name;
            if (kind == Node::Kind::Record) {
                if (!Take('"')) {
                    Fail("expected a member's name in quotes");
                }
                name = Text();
                if (!Take(':')) {
                    Fail("expected ':' after \"" + name + "\"");
                }
            }
            node.members.push_back(Value(depth + 1));
            node.members.back().name = std::move(name);
        } while (Take(','));
        if (!Take(end)) {
            Fail(std::string("expected ',' or '") + end + "'");
        }
    }

    void Word(Node& node) {
        const std::size_t end = std::min(_rest.find_first_of(",]} \n\r\t:"), _rest.size());
        node.text = _rest.substr(0, end);
        if (node.text == "true" || node.text == "false") {
            node.kind = Node::Kind::Bool;
        } else if (node.text == "null") {
            node.kind = Node::Kind::Null;
        } else if (ToNumber<double>(node.text)) {
            node.kind = Node::Kind::Number;
        } else {
            Fail(node.text.empty() ? "expected a value" : "\"" + node.text + "\" is no value");
        }
        _rest.remove_prefix(end);
    }

    std::string Text() {
        std::string text;
        while (true) {
            const std::size_t end = _rest.find_first_of("\"\\\n");
            if (end == _rest.npos || _rest[end] == '\n') {
                Fail("a text without an end");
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
        constexpr std::string_view letters = "bfnrt";
        constexpr std::string_view meant = "\b\f\n\r\t";
        const char letter = _rest.empty() ? '\0' : _rest[0];
        _rest.remove_prefix(std::min<std::size_t>(1, _rest.size()));
        if (const std::size_t known = letters.find(letter); letter && known != letters.npos) {
            text += meant[known];
        } else if (letter == 'u') {
            unsigned code = Hex();
            if (code >= 0xD800 && code < 0xDC00 && _rest.starts_with("\\u")) {
                _rest.remove_prefix(2);
                code = 0x10000 + ((code - 0xD800) << 10) + (Hex() - 0xDC00);
            }
            Append(text, code);
        } else {
            text += letter;
        }
    }

    unsigned Hex() {
        unsigned code = 0;
        for (int i = 0; i < 4; ++i) {
            constexpr std::string_view digits = "0123456789abcdef";
            const std::size_t digit =
                _rest.empty() ? digits.npos : digits.find(static_cast<char>(_rest[0] | 32));
            if (digit == digits.npos) {
                Fail("\\u needs four digits");
            }
            code = code << 4 | static_cast<unsigned>(digit);
            _rest.remove_prefix(1);
        }
        return code;
    }

    static void Append(std::string& text, unsigned code) {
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

    std::string_view _rest;
    int _line = 1;
};

// "CollectionItemPrice(Collection, 1, 11)" as the record it stands for. Commas within inner brackets part
// nothing.
std::pair<std::string_view, std::vector<std::string_view>> ParseCell(std::string_view cell) {
    const std::size_t open = std::min(cell.find('('), cell.size());
    std::pair<std::string_view, std::vector<std::string_view>> parts{Trim(cell.substr(0, open)), {}};
    std::string_view rest = cell.substr(std::min(open + 1, cell.size()));
    int depth = 0;
    std::size_t begin = 0;
    for (std::size_t i = 0; i < rest.size(); ++i) {
        if ((rest[i] == ',' || rest[i] == ')') && depth == 0) {
            if (const std::string_view part = Trim(rest.substr(begin, i - begin)); !part.empty()) {
                parts.second.push_back(part);
            }
            begin = i + 1;
        }
        depth += rest[i] == '(' ? 1 : rest[i] == ')' ? -1 : 0;
    }
    return parts;
}

class Reader final : public Fields {
public:
    Reader(std::string_view file, const TypeList& types, const Node& document, JsonMistakes& mistakes)
        : _file(file), _types(types), _mistakes(mistakes) {
        _open.push_back({&document, ""});
    }

    void Bool(bool& value) override {
        if (const Node* node = Expect(Node::Kind::Bool)) {
            value = node->text == "true";
        }
    }

    void Whole(std::int64_t& value, std::int64_t least, std::int64_t most) override {
        if (const Node* node = Expect(Node::Kind::Number)) {
            std::optional<std::int64_t> number = ToNumber<std::int64_t>(node->text);
            if (const std::optional<double> real = ToNumber<double>(node->text);
                !number && real && *real == std::trunc(*real)) {
                number =
                    std::abs(*real) < 9e18 ? std::optional(static_cast<std::int64_t>(*real)) : std::nullopt;
            }
            if (!number || *number < least || *number > most) {
                Mistake("expected a whole number from " + std::to_string(least) + " to " +
                        std::to_string(most) + ", found " + node->text);
                return;
            }
            value = *number;
        }
    }

    void Real(double& value, double most) override {
        if (const Node* node = Expect(Node::Kind::Number)) {
            const std::optional<double> number = ToNumber<double>(node->text);
            if (!number || std::abs(*number) > most) {
                Mistake("the number " + node->text + " is too large");
                return;
            }
            value = *number;
        }
    }

    void Text(std::string& value) override {
        if (const Node* node = Expect(Node::Kind::Text)) {
            value = node->text;
        }
    }

    void Enum(std::int64_t& value, std::span<const EnumName> names) override {
        const Node* node = Current();
        if (!node || node->kind == Node::Kind::Null) {
            return;
        }
        for (const EnumName& name : names) {
            if (EqualIgnoreCase(name.name, node->text)) {
                value = name.value;
                return;
            }
        }
        const std::optional<std::int64_t> number = ToNumber<std::int64_t>(node->text);
        const bool known =
            names.empty() || std::any_of(names.begin(), names.end(),
                                         [&](const EnumName& name) { return name.value == number; });
        if (!number || !known) {
            Mistake("unknown value \"" + node->text + "\"");
            return;
        }
        value = *number;
    }

    void Big(BigInt& value) override {
        const Node* node = Current();
        if (node && (node->kind == Node::Kind::Number || (_cell > 0 && node->kind == Node::Kind::Text))) {
            if (const std::optional<BigInt> digits = BigInt::Parse(node->text)) {
                value = *digits;
            } else {
                value = BigInt(ToNumber<double>(node->text).value_or(0));
            }
        } else if (Expect(Node::Kind::Text)) {
            value = BigInt::FromBytes(Base64Encoder::Default.FromBase(node->text));
        }
    }

    void Date(DateTime& value) override { Parse<DateTime>(value, "a date"); }
    void Span(Duration& value) override { Parse<Duration>(value, "a duration"); }

    void Tint(Color& value) override {
        if (const Node* node = Expect(Node::Kind::Text)) {
            if (const std::optional<Color> color = Color::Parse(node->text)) {
                value = *color;
            } else {
                Mistake("\"" + node->text + "\" is no colour");
            }
        }
    }

    void Vector(std::span<float> values) override {
        const Node* node = Expect(Node::Kind::List);
        if (!node) {
            return;
        }
        if (node->members.size() != values.size()) {
            Mistake("expected " + std::to_string(values.size()) + " numbers, found " +
                    std::to_string(node->members.size()));
            return;
        }
        for (std::size_t i = 0; i < values.size(); ++i) {
            Item(i);
            Visit(values[i]);
            Leave();
        }
    }

    void Ends(double& first, double& last) override {
        const Node* node = Current();
        if (node && node->kind == Node::Kind::List && !node->members.empty()) {
            Item(0);
            Visit(first);
            Leave();
            Item(std::min<std::size_t>(1, node->members.size() - 1));
            Visit(last);
            Leave();
        } else if (node && node->kind != Node::Kind::Null) {
            Visit(first);
            last = first;
        }
    }

    bool Other(ClassId, void*) override {
        Mistake("this kind of value can't stand in a file");
        return false;
    }

protected:
    bool Enter(std::string_view name) override {
        const Node* node = Current();
        const Node* member = node ? node->Find(name) : nullptr;
        if (!member) {
            return false;
        }
        _open.push_back({member, std::string(name)});
        return true;
    }
    void Leave() override { _open.pop_back(); }

    bool Record() override {
        const Node* node = Expect(Node::Kind::Record);
        if (node) {
            _open.push_back({node, ""});
        }
        return node;
    }

    std::size_t List(std::size_t size) override {
        const Node* node = Expect(Node::Kind::List);
        _open.push_back({node, ""});
        return node ? node->members.size() : size;
    }
    void Item(std::size_t index) override {
        const Node* list = Current();
        _open.push_back({list ? &list->members[index] : nullptr, "[" + std::to_string(index) + "]"});
    }

    std::vector<std::string> Keys(std::vector<std::string> keys) override {
        const Node* node = Expect(Node::Kind::Record);
        _open.push_back({node, ""});
        if (node) {
            keys.clear();
            for (const Node& member : node->members) {
                keys.push_back(member.name);
            }
        }
        return keys;
    }

    bool IsEmpty(bool empty) override {
        const Node* node = Current();
        return node ? node->kind == Node::Kind::Null : empty;
    }

    Pointee Pointer(ClassId interface, const std::type_info* exact, void* object) override {
        const Node* node = Current();
        if (!node) {
            return {std::shared_ptr<void>(std::shared_ptr<void>(), this), nullptr};  // keeps what it had
        }
        if (node->kind == Node::Kind::Null) {
            return {};
        }
        if (node->kind == Node::Kind::Text) {
            return FromCell(interface, node->text);
        }
        const Node* content = node;
        std::string_view name;
        if (const Node* member = node->Find("$type")) {
            name = member->text;
        } else if (node->members.size() == 2 && node->members[0].kind == Node::Kind::Text &&
                   node->members[1].kind == Node::Kind::Record) {
            name = node->members[0].text;
            content = &node->members[1];
        } else if (exact && object) {
            name = _types.Find(*exact) ? _types.Find(*exact)->name : "";
        }
        return Make(interface, name, *content);
    }

private:
    struct Open {
        const Node* node;  // null: there is nothing in the file, and everything keeps its value
        std::string name;
    };

    const Node* Current() const { return _open.back().node; }

    // The present value if it is of that kind. Nothing at all is no mistake.
    const Node* Expect(Node::Kind kind) {
        const Node* node = Current();
        if (!node || node->kind == Node::Kind::Null) {
            return nullptr;
        }
        if (node->kind != kind) {
            const bool number = _cell > 0 && node->kind == Node::Kind::Text &&
                                (kind == Node::Kind::Number || kind == Node::Kind::Bool);
            if (number) {
                return node;  // in a sheet's cell everything is text
            }
            Mistake("expected " + std::string(kindNames[static_cast<int>(kind)]) + ", found " +
                    std::string(kindNames[static_cast<int>(node->kind)]));
            return nullptr;
        }
        return node;
    }

    template<class T>
    void Parse(T& value, const char* what) {
        if (const Node* node = Expect(Node::Kind::Text)) {
            if (const std::optional<T> parsed = T::Parse(node->text)) {
                value = *parsed;
            } else {
                Mistake("\"" + node->text + "\" is not " + what);
            }
        }
    }

    Pointee Make(ClassId interface, std::string_view name, const Node& content) {
        const Type* type = _types.Find(name);
        if (!type || !type->make || !type->Is(interface)) {
            Mistake(type ? "a " + std::string(name) + " can't stand here"
                         : "unknown class \"" + std::string(name) + "\"");
            return {};
        }
        Pointee made{type->make(nullptr), type};
        if (type->visit) {
            _open.push_back({&content, ""});
            type->visit(made.object.get(), *this);
            _open.pop_back();
        }
        return made;
    }

    Pointee FromCell(ClassId interface, std::string_view cell) {
        const auto [name, arguments] = ParseCell(cell);
        const std::vector<const Type*> types = _types.Of(interface);
        const auto found = std::find_if(types.begin(), types.end(), [&, &wanted = name](const Type* one) {
            return EqualIgnoreCase(one->ShortName(), wanted);
        });
        if (found == types.end()) {
            Mistake("unknown class \"" + std::string(name) + "\"");
            return {};
        }
        if (arguments.size() > (*found)->columns.size()) {
            Mistake(std::string(name) + " takes no more than " + std::to_string((*found)->columns.size()) +
                    " values");
            return {};
        }
        Node record;
        record.kind = Node::Kind::Record;
        record.line = Current()->line;
        for (std::size_t i = 0; i < arguments.size(); ++i) {
            Node argument;
            argument.kind = Node::Kind::Text;
            argument.line = record.line;
            argument.text = arguments[i];
            argument.name = (*found)->columns[i];
            record.members.push_back(std::move(argument));
        }
        ++_cell;
        Pointee made = Make(interface, (*found)->name, record);
        --_cell;
        return made;
    }

    void Mistake(const std::string& what) {
        std::string path;
        int line = 0;
        for (const Open& open : _open) {
            path += (path.empty() || open.name.empty() || open.name[0] == '[' ? "" : ".") + open.name;
            line = open.node ? open.node->line : line;
        }
        _mistakes.push_back(std::string(_file) + ":" + std::to_string(line) + ": " +
                            (path.empty() ? "" : path + ": ") + what);
    }

    std::string_view _file;
    const TypeList& _types;
    JsonMistakes& _mistakes;
    std::vector<Open> _open;
    int _cell = 0;
};

class Writer final : public Fields {
public:
    Writer(const TypeList& types, const JsonStyle& style) : _types(types), _style(style) {}

    std::string text;

    void Bool(bool& value) override { text += value ? "true" : "false"; }
    void Whole(std::int64_t& value, std::int64_t, std::int64_t) override { text += std::to_string(value); }
    void Real(double& value, double most) override { Number(value, most); }
    void Text(std::string& value) override { Quote(value); }
    void Enum(std::int64_t& value, std::span<const EnumName> names) override {
        const auto name =
            std::find_if(names.begin(), names.end(), [&](const EnumName& one) { return one.value == value; });
        if (_style.namedEnums && name != names.end()) {
            Quote(name->name);
        } else {
            text += std::to_string(value);
        }
    }
    void Big(BigInt& value) override {
        const std::string bytes = value.ToBytes();
        Quote(Base64Encoder::Default.ToBase(bytes.empty() ? std::string(1, '\0') : bytes));
    }
    void Date(DateTime& value) override { Quote(value.ToText()); }
    void Span(Duration& value) override { Quote(value.ToText()); }
    void Vector(std::span<float> values) override {
        Begin('[');
        for (std::size_t i = 0; i < values.size(); ++i) {
            Item(i);
            Number(values[i], std::numeric_limits<float>::max());
            Leave();
        }
        Leave();
    }
    void Ends(double& first, double& last) override {
        if (first == last) {
            Number(first, std::numeric_limits<float>::max());
            return;
        }
        float both[] = {static_cast<float>(first), static_cast<float>(last)};
        Vector(both);
    }
    void Tint(Color& value) override {
        const auto byte = [](float part) {
            return static_cast<unsigned>(std::lround(std::clamp(part, 0.f, 1.f) * 255));
        };
        char code[10];
        std::snprintf(code, sizeof code, "#%02X%02X%02X%02X", byte(value.r), byte(value.g), byte(value.b),
                      byte(value.a));
        Quote(value.a < 1 ? std::string_view(code) : std::string_view(code, 7));
    }
    bool Other(ClassId, void*) override {
        text += "null";
        return false;
    }

protected:
    bool Enter(std::string_view name) override {
        Next();
        Quote(name);
        text += _style.indented ? ": " : ":";
        _open.push_back({'\0', true});
        return true;
    }

    void Leave() override {
        const Open open = _open.back();
        _open.pop_back();
        if (open.end) {
            if (!open.first) {
                NewLine();
            }
            text += open.end;
        }
    }

    bool Record() override {
        Begin('{');
        return true;
    }
    std::size_t List(std::size_t size) override {
        Begin('[');
        return size;
    }
    void Item(std::size_t) override {
        Next();
        _open.push_back({'\0', true});
    }
    std::vector<std::string> Keys(std::vector<std::string> keys) override {
        Begin('{');
        return keys;
    }
    bool IsEmpty(bool empty) override {
        text += empty ? "null" : "";
        return empty;
    }

    Pointee Pointer(ClassId, const std::type_info* exact, void* object) override {
        const Type* type = exact ? _types.Find(*exact) : nullptr;
        const Pointee same{std::shared_ptr<void>(std::shared_ptr<void>(), this), nullptr};
        if (!type) {
            if (exact) {
                LogOnce(LogLevel::Error,
                        std::string("A class that no table names can't be written: ") + exact->name());
            }
            text += "null";
            return exact ? same : Pointee{};
        }
        Begin('{');
        const bool tagged = _style.types == TypeForm::Tagged;
        Enter(tagged ? "t" : "$type");
        Quote(tagged ? type->Tag() : type->name);
        Leave();
        if (tagged) {
            Enter("v");
            Begin('{');
        }
        if (type->visit) {
            type->visit(object, *this);
        }
        if (tagged) {
            Leave();
            Leave();
        }
        Leave();
        return same;
    }

private:
    struct Open {
        char end;  // none for a single value
        bool first;
    };

    void Begin(char bracket) {
        text += bracket;
        _open.push_back({bracket == '{' ? '}' : ']', true});
    }

    // Before each member and item.
    void Next() {
        for (std::size_t i = _open.size(); i-- > 0;) {
            if (_open[i].end) {
                text += std::exchange(_open[i].first, false) ? "" : ",";
                break;
            }
        }
        NewLine();
    }

    void NewLine() {
        if (_style.indented) {
            const auto depth =
                std::count_if(_open.begin(), _open.end(), [](const Open& open) { return open.end != '\0'; });
            text.append("\n").append(static_cast<std::size_t>(2 * depth), ' ');
        }
    }

    void Number(double value, double most) {
        if (!std::isfinite(value)) {
            LogOnce(LogLevel::Error, "A number that is not finite was written as 0");
            value = 0;
        }
        text += most < 1e39 ? ToText(static_cast<float>(value)) : ToText(value);
    }

    void Quote(std::string_view value) {
        text += '"';
        for (const char c : value) {
            if (c == '"' || c == '\\') {
                text += '\\';
                text += c;
            } else if (static_cast<unsigned char>(c) < 32) {
                char code[8];
                std::snprintf(code, sizeof code, "\\u%04x", static_cast<unsigned>(c));
                text += c == '\n' ? "\\n" : code;
            } else {
                text += c;
            }
        }
        text += '"';
    }

    const TypeList& _types;
    const JsonStyle& _style;
    std::vector<Open> _open;
};

}  // namespace

bool detail::ReadJson(std::string_view file, std::string_view text, const TypeList& types, VisitAny visit,
                      void* object, JsonMistakes& mistakes) {
    try {
        const Node document = Parser(text).Document();
        Reader reader(file, types, document, mistakes);
        visit(object, reader);
        return true;
    } catch (const BrokenJson& broken) {
        mistakes.push_back(std::string(file) + ":" + std::to_string(broken.line) + ": " + broken.what);
        return false;
    }
}

std::string detail::WriteJson(const TypeList& types, const JsonStyle& style, VisitAny visit, void* object) {
    Writer writer(types, style);
    visit(object, writer);
    return std::move(writer.text);
}
