#include "engine/core/Base64.h"
#include "engine/core/BigInt.h"
#include "engine/core/Color.h"
#include "engine/core/DateTime.h"
#include "engine/core/Json.h"
#include "engine/core/JsonNode.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double mostFloat = std::numeric_limits<float>::max();

class Writer final : public Fields {
public:
    Writer(const TypeList& types, JsonForm form) : _types(types), _form(form) {}

    std::string text;

    void Bool(bool& value) override { text += value ? "true" : "false"; }
    void Whole(std::int64_t& value, std::int64_t, std::int64_t) override { text += std::to_string(value); }
    void Real(double& value, double most) override {
        if (most > mostFloat) {
            Number(Finite(value, most));
        } else {
            Number(static_cast<float>(Finite(value, most)));
        }
    }
    void Text(std::string& value) override { Quote(value); }
    void Enum(std::int64_t& value, std::span<const EnumName> names) override {
        const EnumName* name = FindName(names, value);
        if (_form == JsonForm::Data && name) {
            Quote(name->name);
        } else {
            text += std::to_string(value);
        }
    }
    void Big(BigInt& value) override {
        if (_form != JsonForm::Save) {
            text += value.ToText();
            return;
        }
        const std::string bytes = value.ToBytes();
        Quote(Base64Encoder::Default.ToBase(bytes.empty() ? std::string(1, '\0') : bytes));
    }
    void Date(DateTime& value) override { Quote(value.ToText()); }
    void Span(Duration& value) override { Quote(value.ToText()); }
    void Tint(Color& value) override { Quote(ToText(value)); }
    bool Other(ClassId kind, void* value) override {
        if (kind == IdOf<JsonNode>()) {
            text += WriteJson(*static_cast<JsonNode*>(value));
            return true;
        }
        Nothing();
        return false;
    }

protected:
    bool Enter(std::string_view name) override {
        const bool optional = _form != JsonForm::Plain && !_open.back().map;
        const std::size_t begin = text.size();
        Next();
        Quote(name);
        text += _form == JsonForm::Data ? ": " : ":";
        _open.push_back({.member = optional, .begin = begin});
        _name = name;
        return true;
    }

    void Leave() override {
        const char end = _open.back().end;
        _open.pop_back();
        if (end) {
            --_depth;
            if (!IsFirst()) {
                NewLine();
            }
            text += end;
        }
    }

    bool Record() override {
        Begin('{', '}');
        return true;
    }
    void Numbers(std::span<double> values, Together how) override {
        const bool one = how.oneForAll && std::ranges::count(values, values[0]) == std::ssize(values);
        text += one ? "" : "[";
        for (const double value : one ? values.first(1) : values) {
            text += one || IsFirst() ? "" : _form == JsonForm::Data ? ", " : ",";
            if (how.whole) {
                text += std::to_string(static_cast<int>(value));
            } else {
                Number(static_cast<float>(Finite(value, mostFloat)));
            }
        }
        text += one ? "" : "]";
    }
    std::optional<std::size_t> List(std::size_t) override {
        Begin('[', ']');
        return std::nullopt;
    }
    void Item(std::size_t) override {
        Next();
        _open.push_back({});
    }
    std::optional<std::vector<std::string>> Keys() override {
        Begin('{', '}');
        _open.back().map = true;
        return std::nullopt;
    }
    Inside Content(bool empty) override {
        if (empty) {
            Nothing();
        }
        return Inside::Same;
    }

    std::optional<Pointee> Pointer(ClassId interface, const std::type_info* exact, void* object) override {
        if (!exact) {
            Nothing();
            return std::nullopt;
        }
        const Type* type = _types.Find(*exact);
        if (!type) {
            Fail(std::string("no table names this class, so it can't be written: ") + exact->name());
        }
        Begin('{', '}');
        if (_form == JsonForm::Save) {
            if (_types.Find(type->Tag(), interface) != type) {
                Fail("another class has the same tag, so this one could not be read: " +
                     std::string(type->name));
            }
            Member("t", type->Tag());
            Enter("v");
            Begin('{', '}');
        } else {
            Member("$type", type->name);
        }
        if (type->visit) {
            type->visit(object, *this);
        }
        if (_form == JsonForm::Save) {
            Leave();
            Leave();
        }
        Leave();
        return std::nullopt;
    }

private:
    struct Open {
        char end = '\0';        // of a list or record; none for a single value
        bool map = false;       // its keys count, even when their values are empty
        bool member = false;    // can be left out
        std::size_t begin = 0;  // where it begins
    };

    void Begin(char bracket, char end) {
        text += bracket;
        _open.push_back({.end = end});
        ++_depth;
    }

    bool IsFirst() const { return text.ends_with('{') || text.ends_with('['); }

    void Next() {
        text += IsFirst() ? "" : ",";
        NewLine();
    }

    void NewLine() {
        if (_form == JsonForm::Data) {
            text.append("\n").append(2 * _depth, ' ');
        }
    }

    void Member(std::string_view name, std::string_view value) {
        Enter(name);
        Quote(value);
        Leave();
    }

    double Finite(double value, double most) const {
        if (std::isnan(value)) {
            LogOnce(LogLevel::Error, "Written as 0, because it is no number: " + std::string(_name));
            return 0;
        }
        return std::clamp(value, -most, most);
    }

    // Leaves out the member that was just entered or, if that isn't possible, writes null.
    void Nothing() {
        if (!_open.empty() && _open.back().member) {
            text.resize(_open.back().begin);
        } else {
            text += "null";
        }
    }

    // With the fewest digits that read back the same, but never like a whole number: 5 becomes 5.0.
    template<class T>
    void Number(T value) {
        const std::string number = ToText(value);
        text.append(number).append(number.find_first_of(".e") == number.npos ? ".0" : "");
    }

    void Quote(std::string_view value) { AppendQuoted(text, value); }

    const TypeList& _types;
    JsonForm _form;
    std::vector<Open> _open;
    std::size_t _depth = 0;
    std::string_view _name;  // of the last member, for messages
};

}  // namespace

std::string detail::WriteJson(const TypeList& types, JsonForm form, VisitAny visit, void* object) {
    Writer writer(types, form);
    visit(object, writer);
    return std::move(writer.text);
}
