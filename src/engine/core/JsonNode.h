#pragma once

#include <string>
#include <string_view>
#include <vector>

// A text of JSON as a tree that still knows its lines and the order of its members.
struct JsonNode {
    enum class Kind { Null, Bool, Number, Text, List, Record, Cell };  // a sheet's cell may be any of them

    const JsonNode* Find(std::string_view member) const;  // null when there is none

    Kind kind = Kind::Null;
    int line = 0;
    std::string text;  // of a text its content, else the letters of the file
    std::string name;  // as a member of a record
    std::vector<JsonNode> members;
};

struct BrokenJson {
    int line;
    std::string path;  // each step with what parts it from the one before: ".goods[2].price"
    std::string what;
};

// Throws BrokenJson. Zero bytes after the end, with which encrypted files are filled up, are no part of it.
JsonNode ParseJson(std::string_view text);

std::string WriteJson(const JsonNode& node);  // without blanks

// As a field, it takes whatever stands there.
class Fields;
void VisitField(Fields& fields, JsonNode& value);

bool IsJsonNumber(std::string_view text);

void AppendQuoted(std::string& json, std::string_view text);
