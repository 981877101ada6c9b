#include "engine/core/Base64.h"
#include "engine/core/BigInt.h"
#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "engine/core/JsonNode.h"
#include "engine/core/Mistakes.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <set>
#include <utility>

namespace {

using Kind = JsonNode::Kind;

constexpr std::string_view kindNames[] = {"nothing", "true or false", "a number", "a text",
                                          "a list",  "a record",      "a cell"};

std::string NameOf(Kind kind) { return std::string(kindNames[static_cast<int>(kind)]); }

std::string Quoted(std::string_view text) { return "\"" + std::string(text) + "\""; }

std::string MistakeAt(std::string_view file, int line, const std::string& path, const std::string& what) {
    return (file.empty() ? "" : std::string(file) + ":" + std::to_string(line) + ": ") + path +
           (path.empty() ? "" : ": ") + what;
}

JsonNode Cell(std::string_view text, int line, std::string_view name = "") {
    return {Kind::Cell, line, std::string(Trim(text)), std::string(name), {}};
}

// Splits a cell at the separators that are outside brackets.
std::vector<std::string_view> SplitCell(std::string_view cell, char separator) {
    std::vector<std::string_view> parts;
    int depth = 0;
    std::size_t begin = 0;
    for (std::size_t i = 0; i < cell.size(); ++i) {
        depth += cell[i] == '(' ? 1 : cell[i] == ')' ? -1 : 0;
        if (cell[i] == separator && depth == 0) {
            parts.push_back(cell.substr(begin, i - begin));
            begin = i + 1;
        }
    }
    parts.push_back(cell.substr(begin));
    return parts;
}

class Reader final : public Fields {
public:
    Reader(std::string_view file, const TypeList& types, const JsonNode& document, JsonMistakes& mistakes,
           JsonForm form)
        : _file(file), _types(types), _mistakes(mistakes), _form(form) {
        _open.push_back({.node = &document});
    }

    void Bool(bool& value) override {
        if (const JsonNode* node = Take(Kind::Bool)) {
            value = EqualIgnoreCase(node->text, "true");
        }
    }

    void Whole(std::int64_t& value, std::int64_t least, std::int64_t most) override {
        if (const JsonNode* node = Take(Kind::Number)) {
            const std::optional<std::int64_t> number = WholeNumber(node->text);
            if (!number || *number < least || *number > most) {
                Mistake("expected a whole number from " + std::to_string(least) + " to " +
                        std::to_string(most) + ", found " + node->text);
                return;
            }
            value = *number;
        }
    }

    void Real(double& value, double most) override {
        if (const JsonNode* node = Take(Kind::Number)) {
            const std::optional<double> number = ToNumber<double>(node->text);
            if (!number || std::abs(*number) > most) {
                Mistake("the number " + node->text + " is too large");
                return;
            }
            value = *number;
        }
    }

    void Text(std::string& value) override {
        if (const JsonNode* node = Take(Kind::Text)) {
            value = node->text;
        }
    }

    void Enum(std::int64_t& value, std::span<const EnumName> names) override {
        if (const JsonNode* node = Is(Kind::Number) ? Current() : Take(Kind::Text)) {
            if (const EnumName* name = FindName(names, node->text)) {
                value = name->value;
            } else {
                Mistake(UnknownValue(node->text, names));
            }
        }
    }

    void Big(BigInt& value) override {
        if (_form == JsonForm::Save && Is(Kind::Text)) {
            const std::string& text = Current()->text;
            const std::string bytes = Base64Encoder::Default.FromBase(text);
            if (Base64Encoder::Default.ToBase(bytes) == text) {
                value = BigInt::FromBytes(bytes);
            } else {
                Mistake(Quoted(text) + " is no big number");
            }
        } else if (const JsonNode* node = Take(Kind::Number)) {
            if (const std::optional<BigInt> number = BigInt::Parse(node->text)) {
                value = *number;
            } else {
                Mistake("expected a whole number, found " + node->text);
            }
        }
    }

    void Date(DateTime& value) override { Parse(value, "a date"); }
    void Span(Duration& value) override { Parse(value, "a duration"); }
    void Tint(Color& value) override { Parse(value, "a colour"); }

    bool Other(ClassId kind, void* value) override {
        if (Current() && kind == IdOf<JsonNode>()) {
            *static_cast<JsonNode*>(value) = *Current();
            return true;
        }
        if (Current() && !Is(Kind::Null)) {
            Mistake("this kind of value can't stand in a file");
        }
        return false;
    }

    // A member that couldn't be read has its mistake already. Saves are exempt: players keep what they have,
    // whatever the rules for data are by now.
    void Check(std::string_view name, bool isKept, std::string_view breach) override {
        if (!isKept && _form != JsonForm::Save) {
            _open.push_back({.node = Find(_open.back(), name), .name = name});
            const std::string here = MistakeHere("");
            if (std::ranges::none_of(_mistakes,
                                     [&](const std::string& one) { return one.starts_with(here); })) {
                Mistake(std::string(breach));
            }
            _open.pop_back();
        }
    }

    std::size_t MistakeCount() const override { return _mistakes.size(); }

protected:
    bool Enter(std::string_view name) override {
        const JsonNode* member = Find(_open.back(), name);
        if (member) {
            _open.push_back({.node = member, .name = name});
        }
        return member;
    }
    void Leave() override {
        if (_form == JsonForm::Data) {
            NameUnread(_open.back());
        }
        _open.pop_back();
    }

    bool Record() override {
        const JsonNode* node = Take(Kind::Record);
        if (node) {
            _open.push_back({.node = node});
        }
        return node;
    }

    // Either all of them are taken or none.
    void Numbers(std::span<double> values, Together how) override {
        const bool one = how.oneForAll && (Is(Kind::Number) || (Is(Kind::Cell) && !Parted(Current()->text)));
        const JsonNode* node = one ? Current() : TakeList(how.oneForAll ? '-' : '|');
        if (!node) {
            return;
        }
        const std::size_t found = one ? 1 : node->members.size();
        const std::size_t count = how.oneForAll ? std::min(found, values.size()) : found;
        if (how.oneForAll ? count == 0 : count != values.size()) {
            Mistake("expected " + std::to_string(values.size()) + " numbers, found " + std::to_string(count));
            return;
        }
        const std::size_t before = _mistakes.size();
        std::vector<double> read(values.size());
        for (std::size_t i = 0; i < count; ++i) {
            _open.push_back(
                {.node = one ? node : &node->members[i], .index = one ? -1 : static_cast<int>(i)});
            ReadPart(read[i], how.whole);
            Leave();
        }
        if (_mistakes.size() == before) {
            std::fill(read.begin() + count, read.end(), read[0]);
            std::copy(read.begin(), read.end(), values.begin());
        } else {
            _refused = _open.size();
        }
    }

    std::optional<std::size_t> List(std::size_t) override {
        const JsonNode* node = TakeList('|');
        _open.push_back({.node = node});
        return node ? std::optional(node->members.size()) : std::nullopt;
    }
    void Item(std::size_t index) override {
        const JsonNode* list = Current();
        _open.push_back({.node = list ? &list->members[index] : nullptr, .index = static_cast<int>(index)});
    }

    std::optional<std::vector<std::string>> Keys() override {
        const JsonNode* node = Take(Kind::Record);
        _open.push_back({.node = node});
        if (!node) {
            return std::nullopt;
        }
        std::vector<std::string> keys;
        for (const JsonNode& member : node->members) {
            keys.push_back(member.name);
        }
        return keys;
    }

    Inside Content(bool) override {
        _refused = 0;
        return !Current() ? Inside::Same : Is(Kind::Null) ? Inside::Nothing : Inside::New;
    }
    bool Refused() const override { return _refused == _open.size(); }

    std::optional<Pointee> Pointer(ClassId interface, const std::type_info* exact, void*) override {
        const JsonNode* node = Current();
        if (!node) {
            return std::nullopt;
        }
        if (Is(Kind::Null)) {
            return Pointee();
        }
        if (Is(Kind::Cell)) {
            return FromCell(interface, *node);
        }
        if (!Take(Kind::Record)) {
            return std::nullopt;
        }
        if (const JsonNode* type = Find(_open.back(), "$type")) {
            // After a comma comes the module in which the class was when the text was written.
            return Make(Named(interface, std::string_view(type->text).substr(0, type->text.find(','))),
                        *node);
        }
        if (node->members.size() == 2 && node->members[0].kind == Kind::Text &&
            node->members[1].kind == Kind::Record) {
            return Make(Named(interface, node->members[0].text), node->members[1]);
        }
        return Make(Unnamed(interface, exact), *node);
    }

private:
    struct Open {
        const JsonNode* node = nullptr;  // null: there is nothing in the file, and everything keeps its value
        std::string_view name = {};
        int index = -1;        // as an item of a list
        std::size_t next = 0;  // the member after the one that was found last
    };

    const JsonNode* Current() const { return _open.back().node; }
    bool Is(Kind kind) const { return Current() && Current()->kind == kind; }

    // Members mostly stand in the order in which they are asked for.
    const JsonNode* Find(Open& record, std::string_view name) {
        if (!record.node) {
            return nullptr;
        }
        const std::vector<JsonNode>& members = record.node->members;
        auto found = members.begin() + static_cast<std::ptrdiff_t>(record.next);
        if (found == members.end() || found->name != name) {
            found = std::ranges::find(members, name, &JsonNode::name);
        }
        if (found == members.end()) {
            found = std::ranges::find_if(
                members, [name](const JsonNode& member) { return EqualIgnoreCase(member.name, name); });
        }
        if (found == members.end()) {
            return nullptr;
        }
        record.next = static_cast<std::size_t>(found - members.begin()) + 1;
        if (_form == JsonForm::Data) {
            _read.insert(&*found);
        }
        return &*found;
    }

    void NameUnread(Open record) {
        const bool isRecord = record.node && record.node->kind == Kind::Record;
        if (!isRecord || !record.name.empty() || record.index >= 0) {
            return;  // only the record's place; the record itself was checked before
        }
        for (const JsonNode& member : record.node->members) {
            if (!_read.contains(&member)) {
                _open.push_back({.node = &member, .name = member.name});
                Mistake("nobody reads this");
                _open.pop_back();
            }
        }
    }

    static bool Fits(std::string_view cell, Kind kind) {
        return kind == Kind::Text || (kind == Kind::Number && IsJsonNumber(cell)) ||
               (kind == Kind::Bool && (EqualIgnoreCase(cell, "true") || EqualIgnoreCase(cell, "false")));
    }

    // The current value if it is of that kind. An absent value is no mistake. Other people's programs write
    // some numbers as texts.
    const JsonNode* Take(Kind kind) {
        const JsonNode* node = Current();
        if (!node || node->kind == Kind::Null) {
            return nullptr;
        }
        const bool cell = node->kind == Kind::Cell;
        const bool isNumber = kind == Kind::Number && node->kind == Kind::Text && IsJsonNumber(node->text);
        if (cell ? Fits(node->text, kind) : node->kind == kind || isNumber) {
            return node;
        }
        Mistake("expected " + NameOf(kind) + ", found " + (cell ? Quoted(node->text) : NameOf(node->kind)));
        return nullptr;
    }

    const JsonNode* TakeList(char separator) {
        if (!Is(Kind::Cell)) {
            return Take(Kind::List);
        }
        JsonNode list{Kind::List, Current()->line, "", "", {}};
        for (const std::string_view part : SplitCell(Current()->text, separator)) {
            list.members.push_back(Cell(part, list.line));
        }
        return &_lists.emplace_back(std::move(list));
    }

    static bool Parted(std::string_view cell) { return cell.find('-', 1) != cell.npos; }

    static std::optional<std::int64_t> WholeNumber(std::string_view text) {
        if (const std::optional<std::int64_t> number = ToNumber<std::int64_t>(text)) {
            return number;
        }
        const std::optional<double> real = ToNumber<double>(text);  // such as 5.0 or 1e6
        const bool whole = real && *real == std::trunc(*real) && std::abs(*real) < 9e18;
        return whole ? std::optional(static_cast<std::int64_t>(*real)) : std::nullopt;
    }

    void ReadPart(double& value, bool whole) {
        if (whole) {
            int part = 0;
            Visit(part);
            value = part;
        } else {
            float part = 0;
            Visit(part);
            value = part;
        }
    }

    template<class T>
    void Parse(T& value, const char* what) {
        if (const JsonNode* node = Take(Kind::Text)) {
            if (const std::optional<T> parsed = T::Parse(node->text)) {
                value = *parsed;
            } else {
                Mistake(Quoted(node->text) + " is not " + what);
            }
        }
    }

    const Type* Named(ClassId interface, std::string_view name) {
        const Type* type = _types.Find(name, interface);
        if (!type) {
            Mistake(_types.Find(name) ? "a " + std::string(name) + " can't stand here"
                                      : "unknown class " + Quoted(name) + Meant(interface, name));
        }
        return type;
    }

    std::string Meant(ClassId interface, std::string_view name) const {
        std::vector<std::string_view> known;
        for (const Type* type : _types.Of(interface)) {
            known.push_back(type->ShortName());
        }
        return DidYouMean(name, known);
    }

    // Without a name, the object is of the class that is already there, or else of the declared one.
    const Type* Unnamed(ClassId interface, const std::type_info* exact) {
        const Type* type = exact ? _types.Find(*exact) : nullptr;
        for (const Type* one : _types.All()) {
            type = !type && one->id == interface ? one : type;
        }
        if (!type) {
            Mistake("expected the name of a class in \"$type\"");
        }
        return type;
    }

    Pointee Make(const Type* type, const JsonNode& content) {
        if (!type) {
            return {};
        }
        if (!type->make || !type->needs.empty()) {
            Mistake("a " + std::string(type->ShortName()) + " can't stand in a file");
            return {};
        }
        Pointee made{type->make(nullptr), type};
        _open.push_back({.node = &content});
        if (type->visit) {
            type->visit(made.object.get(), *this);
        }
        Leave();
        return made;
    }

    Pointee FromCell(ClassId interface, const JsonNode& cell) {
        const std::string_view text = cell.text;
        const std::size_t open = text.find('(');
        if (open == text.npos || !text.ends_with(')')) {
            Mistake("expected a class with its values in brackets, found " + Quoted(text));
            return {};
        }
        const Type* type = Named(interface, Trim(text.substr(0, open)));
        const std::string_view inner = text.substr(open + 1, text.size() - open - 2);
        const std::vector<std::string_view> values = SplitCell(inner, ',');
        JsonNode record{Kind::Record, cell.line, "", "", {}};
        for (std::size_t i = 0; type && i < values.size(); ++i) {
            if (Trim(values[i]).empty()) {
                continue;
            }
            if (i >= type->columns.size()) {
                Mistake(std::string(type->ShortName()) + " takes no more than " +
                        std::to_string(type->columns.size()) + " values");
                return {};
            }
            record.members.push_back(Cell(values[i], cell.line, type->columns[i]));
        }
        return Make(type, record);
    }

    std::string MistakeHere(const std::string& what) const {
        std::string path;
        int line = 0;
        for (const Open& open : _open) {
            path += open.index >= 0 ? "[" + std::to_string(open.index) + "]" : "";
            path += (path.empty() || open.name.empty() ? "" : ".") + std::string(open.name);
            line = open.node ? open.node->line : line;
        }
        return MistakeAt(_file, line, path, what);
    }

    void Mistake(const std::string& what) {
        _mistakes.push_back(MistakeHere(what));
        _refused = _open.size();
    }

    std::string_view _file;
    const TypeList& _types;
    JsonMistakes& _mistakes;
    JsonForm _form;
    std::vector<Open> _open;
    std::set<const JsonNode*> _read;
    std::deque<JsonNode> _lists;  // made from cells
    std::size_t _refused = 0;     // how deep the last mistake was
};

}  // namespace

bool detail::ReadJson(std::string_view file, std::string_view text, const TypeList& types, VisitAny visit,
                      void* object, JsonMistakes& mistakes, JsonForm form) {
    try {
        const JsonNode document = ParseJson(text);
        Reader reader(file, types, document, mistakes, form);
        visit(object, reader);
        return true;
    } catch (const BrokenJson& broken) {
        const std::string path = broken.path.substr(broken.path.starts_with('.'));
        mistakes.push_back(MistakeAt(file, broken.line, path, broken.what));
        return false;
    }
}

void detail::ReadRow(const SheetRow& row, const TypeList& types, VisitAny visit, void* object,
                     JsonMistakes& mistakes) {
    JsonNode record{Kind::Record, row.line, "", "", {}};
    for (std::size_t i = 0; i < std::min(row.columns.size(), row.cells.size()); ++i) {
        if (!Trim(row.cells[i]).empty()) {
            record.members.push_back(Cell(row.cells[i], row.line, row.columns[i]));
        }
    }
    Reader reader(row.file, types, record, mistakes, JsonForm::Plain);
    visit(object, reader);
}
