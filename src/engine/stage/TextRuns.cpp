#include "engine/stage/TextRuns.h"

#include "engine/core/Text.h"
#include "engine/stage/Looks.h"

#include <algorithm>
#include <utility>

namespace {

struct Value {
    std::string_view text;
    float number;  // at its beginning
    std::string_view unit;
};

struct Tag {
    std::string_view name;
    void (*apply)(TextRun& run, const Value& value, const Looks& looks);
};

void SetSprite(TextRun& run, const Value& value, const Looks& looks) {
    const auto icon = looks.icons.find(value.text);
    run.sprite = icon == looks.icons.end() ? "icon-question" : icon->second;
}

void SetColor(TextRun& run, const Value& value, const Looks& looks) {
    run.colored = looks.colors.Find(value.text, run.color);
}

void EndColor(TextRun& run, const Value&, const Looks&) { run.colored = false; }

void SetSize(TextRun& run, const Value& value, const Looks&) {
    const bool part = value.unit == "%";
    run.size = part ? value.number / 100 : 1;
    run.ownSize = part ? 0 : value.number;
}

void EndSize(TextRun& run, const Value&, const Looks&) {
    run.size = 1;
    run.ownSize = 0;
}

void Raise(TextRun& run, const Value& value, const Looks&) {
    const bool ems = value.unit == "em";
    run.raised = ems ? 0 : value.number;
    run.raisedEms = ems ? value.number : 0;
}

void EndRaise(TextRun& run, const Value&, const Looks&) { run.raised = run.raisedEms = 0; }

void SetLink(TextRun& run, const Value& value, const Looks&) { run.link = value.text; }

void EndLink(TextRun& run, const Value&, const Looks&) { run.link.clear(); }

void ChangeNothing(TextRun&, const Value&, const Looks&) {}

constexpr Tag tags[] = {{"sprite name", SetSprite}, {"sprite", SetSprite}, {"color", SetColor},
                        {"/color", EndColor},       {"style", SetColor},   {"/style", EndColor},
                        {"size", SetSize},          {"/size", EndSize},    {"voffset", Raise},
                        {"/voffset", EndRaise},     {"link", SetLink},     {"/link", EndLink},
                        {"b", ChangeNothing},       {"/b", ChangeNothing}};

Value ReadValue(std::string_view text) {
    if (text.size() > 1 && text.starts_with('"') && text.ends_with('"')) {
        text = text.substr(1, text.size() - 2);
    }
    const std::size_t digits = std::min(text.find_first_not_of("+-.0123456789"), text.size());
    return {text, ToNumber<float>(text.substr(0, digits)).value_or(0), text.substr(digits)};
}

// False for anything that isn't a tag.
bool Apply(std::string_view text, TextRun& run, const Looks& looks) {
    const std::size_t equals = std::min(text.find('='), text.size());
    const auto tag = std::ranges::find(tags, text.substr(0, equals), &Tag::name);
    if (tag == std::end(tags)) {
        return false;
    }
    tag->apply(run, ReadValue(text.substr(std::min(equals + 1, text.size()))), looks);
    return true;
}

}  // namespace

std::vector<TextLine> ReadTags(std::string_view text, const Looks& looks) {
    std::vector<TextLine> lines(1);
    TextRun run;
    const auto add = [&] {
        if (!run.text.empty() || !run.sprite.empty()) {
            lines.back().push_back(run);
            run.text.clear();
            run.sprite.clear();
        }
    };
    while (!text.empty()) {
        const std::size_t special = std::min(text.find_first_of("<\n"), text.size());
        run.text += text.substr(0, special);
        text.remove_prefix(special);
        const std::size_t close = text.find('>');
        if (text.starts_with('\n')) {
            add();
            lines.emplace_back();
            text.remove_prefix(1);
        } else if (TextRun next = run; close != text.npos && Apply(text.substr(1, close - 1), next, looks)) {
            add();
            next.text.clear();
            run = std::move(next);
            add();  // an icon
            text.remove_prefix(close + 1);
        } else if (!text.empty()) {
            run.text += '<';
            text.remove_prefix(1);
        }
    }
    add();
    return lines;
}
