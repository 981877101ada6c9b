#include "engine/device/Folder.h"
#include "tools/import/Importer.h"

#include <cstdio>
#include <filesystem>

// Turns the data of the first folder into documents in the second.
int main(int count, char** arguments) {
    if (count != 3) {
        std::fprintf(stderr, "usage: import DATA DOCUMENTS\n");
        return 2;
    }
    const Import import = ImportData(Folder(arguments[1]));
    for (const std::string& mistake : import.mistakes) {
        std::fprintf(stderr, "%s\n\n", mistake.c_str());
    }
    std::filesystem::create_directories(arguments[2]);  // readable by everybody, unlike a player's folder
    return import.mistakes.empty() && WriteDocuments(import, Folder(arguments[2])) ? 0 : 1;
}
