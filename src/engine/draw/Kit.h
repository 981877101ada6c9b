#pragma once

#include "engine/device/Folder.h"
#include "engine/draw/Art.h"
#include "engine/draw/Bitmap.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>

// The art of the game: one vector picture for each piece, drawn to pixels at the size at which it is seen.
//
// A name may be followed by the colours it takes, and by the one group of the picture that is meant:
// `prop-tree-round@winter`, `animal-cow#head`, `animal-cow@golden#head`.
class Kit {
public:
    explicit Kit(const Folder& assets);
    ~Kit();

    // A picture made while the game runs, such as the blurred screen behind a window. Returns the name under
    // which it is known until it is removed.
    std::string Add(Bitmap bitmap, Vec2 size);
    void Remove(std::string_view name);

    // This colour, or the one that replaces it in a set of colours such as `winter`.
    Color Recoloured(Color color, std::string_view colors) const;

    const Piece* Find(std::string_view name) const;  // null when it is missing, which is logged once

    // How many pixels its drawing has for a place of `wanted` pixels: a picture made while the game runs
    // keeps its own size.
    Vec2i SizeFor(std::string_view name, Vec2i wanted) const;

    // The whole piece, on that many pixels.
    Bitmap Draw(std::string_view name, int width, int height) const;

private:
    struct File;
    struct Source;

    Source* Load(std::string_view name) const;
    std::unique_ptr<Source> Read(std::string_view name) const;  // null when it can't
    std::shared_ptr<const File> LoadFile(std::string_view name) const;
    std::shared_ptr<const File> ReadFile(std::string_view name) const;
    std::string Recoloured(std::string text, std::string_view piece, std::string_view colors) const;
    void ReadSeasons(std::string_view table);
    void ReadGolden(std::string_view table);

    Folder _assets;
    int _added = 0;
    using Recolouring = std::map<std::string, std::string, std::less<>>;
    std::map<std::string, Recolouring, std::less<>> _colors;  // by the name after @
    // Looked up several times in a frame for each picture.
    struct Hash {
        using is_transparent = void;
        std::size_t operator()(std::string_view name) const { return std::hash<std::string_view>()(name); }
    };
    template<class T>
    using ByName = std::unordered_map<std::string, T, Hash, std::equal_to<>>;
    mutable ByName<std::unique_ptr<Source>> _sources;
    mutable ByName<std::weak_ptr<const File>> _files;  // all groups of a picture share its file, and keep it
};
