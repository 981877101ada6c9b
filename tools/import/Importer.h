#pragma once

#include <map>
#include <string>
#include <vector>

class Folder;

// The result of an import: the text of each document by its address, and every mistake with its file and
// place.
struct Import {
    std::map<std::string, std::string> documents;
    std::vector<std::string> mistakes;
};

// Joins the sheets and files of a folder into the documents that the game loads. Whatever a sheet refers to
// in another one, such as a table of steps or a chest, is copied into the document.
Import ImportData(const Folder& data);

// Also deletes towns that the data no longer has, because the game takes every town that it finds there.
// False when something can't be written.
bool WriteDocuments(const Import& import, const Folder& documents);
