#pragma once

#include <map>
#include <string>
#include <vector>

class Folder;

// What became of the sheets: the text of each document by its name, and every mistake with its file, row and
// column.
struct Import {
    std::map<std::string, std::string> documents;
    std::vector<std::string> mistakes;
};

// Makes a document of each sheet that columns.csv describes: a list with a record for each row. An empty cell
// is left out.
Import ImportSheets(const Folder& data);
