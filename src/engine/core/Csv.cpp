#include "engine/core/Csv.h"

#include "engine/core/Text.h"

#include <utility>

namespace {

bool EndRecord(std::vector<std::string>& fields, std::string& field) {
    if (!fields.empty() || !field.empty()) {
        fields.push_back(std::exchange(field, {}));
    }
    return !fields.empty();
}

std::string QuotedField(std::string_view field) {
    std::string text = "\"";
    for (const char letter : field) {
        text.append(letter == '"' ? 2 : 1, letter);
    }
    return text + '"';
}

}  // namespace

CsvReader::CsvReader(std::string_view text, char delimiter, char quote)
    : _rest(WithoutStart(text, "\uFEFF")), _delimiter(delimiter), _quote(quote) {}

bool CsvReader::Next(std::vector<std::string>& fields) {
    fields.clear();
    _quoted = false;
    _recordLine = _line;
    std::string field;
    while (!_rest.empty()) {
        if (const std::string_view lineEnd = TakeLineEnd(); !lineEnd.empty()) {
            if (_quoted) {
                field += lineEnd;
            } else if (EndRecord(fields, field)) {
                return true;
            } else {
                _recordLine = _line;
            }
            continue;
        }
        const char letter = Take();
        if (letter == _quote && (_quoted || field.empty())) {
            TakeQuote(field);
        } else if (letter == _delimiter && !_quoted) {
            fields.push_back(std::exchange(field, {}));
        } else if (_quoted || !field.empty() || !IsBlank(letter)) {
            field += letter;
        }
    }
    return EndRecord(fields, field);
}

std::string_view CsvReader::TakeLineEnd() {
    const std::size_t length = _rest.starts_with('\n') ? 1 : _rest.starts_with("\r\n") ? 2 : 0;
    const std::string_view lineEnd = _rest.substr(0, length);
    _rest.remove_prefix(length);
    _line += length > 0;
    return lineEnd;
}

char CsvReader::Take() {
    const char letter = _rest.front();
    _rest.remove_prefix(1);
    return letter;
}

// A quote opens a field, closes it, or stands for itself when doubled inside.
void CsvReader::TakeQuote(std::string& field) {
    if (_quoted && _rest.starts_with(_quote)) {
        field += Take();
    } else {
        _quoted = !_quoted;
    }
}

std::string CsvLine(std::initializer_list<std::string_view> fields) {
    std::string line;
    for (const std::string_view field : fields) {
        const bool plain =
            field.find_first_of(",\"\r\n") == field.npos && (field.empty() || !IsBlank(field.front()));
        line.append(plain ? std::string(field) : QuotedField(field)).append(",");
    }
    line.back() = '\n';
    return line;
}
