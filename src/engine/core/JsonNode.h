#pragma once

#include <string>
#include <string_view>
#include <vector>

// A JSON text as a tree that still knows its lines and the order of its members.
struct JsonNode {
    enum class Kind { Null, Bool, Number, Text, List, Record, Cell };  // a sheet's cell may be any of them

    const JsonNode* Find(std::string_view member) const;  // null when there is none

    Kind kind = Kind::Null;
    int line = 0;
    std::string text;  // a text's content, else the letters as in the file
    std::string name;  // as a member of a record
    std::vector<JsonNode> members;
};

struct BrokenJson {
    int line;
    std::string path;  // each step with its separator in front: ".goods[2].price"
    std::string what;
};

// Throws BrokenJson. Ignores the zero bytes with which encrypted files are padded at the end.
JsonNode ParseJson(std::string_view text);

std::string WriteJson(const JsonNode& node);  // without blanks

// As a field, a JsonNode takes whatever value stands there.
class Fields;
void VisitField(Fields& fields, JsonNode& value);

bool IsJsonNumber(std::string_view text);

// How many bytes at the beginning can stand between quotes as they are: whole UTF-8 characters that need no
// escape. Damaged bytes end the count, too.
std::size_t CountPlainBytes(std::string_view text);

void AppendQuoted(std::string& json, std::string_view text);
