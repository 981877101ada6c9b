#pragma once

#include <initializer_list>
#include <string>
#include <string_view>
#include <vector>

// Reads a sheet record by record. A quoted field may hold delimiters, line ends and doubled quotes. Blank
// lines are skipped, and so are blanks in front of a field and the mark with which some programs begin a
// UTF-8 file.
class CsvReader {
public:
    explicit CsvReader(std::string_view text, char delimiter = ',', char quote = '"');

    bool Next(std::vector<std::string>& fields);  // false at the end
    int Line() const { return _recordLine; }      // where the last record begins

private:
    std::string_view TakeLineEnd();
    char Take();
    void TakeQuote(std::string& field);

    std::string_view _rest;
    char _delimiter;
    char _quote;
    bool _quoted = false;
    int _line = 1;
    int _recordLine = 1;
};

// One record with its line end, written so that the reader gives back the same fields.
std::string CsvLine(std::initializer_list<std::string_view> fields);
