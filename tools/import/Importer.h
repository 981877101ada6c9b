#pragma once

#include <map>
#include <string>
#include <vector>

class Folder;

// What became of the game's data: the text of each document by its address, and every mistake with its file
// and place.
struct Import {
    std::map<std::string, std::string> documents;
    std::vector<std::string> mistakes;
};

// Joins the sheets and files of a folder into the documents that the game loads. What a sheet names of
// another one, such as a table of steps or a chest, stands in the document itself.
Import ImportData(const Folder& data);

// Also takes away the towns that the data no longer has: the game knows all that lie there. False when
// something can't be written.
bool WriteDocuments(const Import& import, const Folder& documents);
