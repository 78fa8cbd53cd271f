// Packs every named picture into one file, from which the game loads those that it shows.
//   pack ASSETS FAMILY OUT: our assets, the installed family's pictures, the folder to write to.
//   pack ASSETS FAMILY SHEET.png [WORD [ZOOM]]: draws them on one sheet to look at; with WORD, only those that have it
//     in their name or in the file that names them.
#include "tools/pack/Pack.h"

#include <iostream>

#include "engine/base/Parse.h"
#include "tools/pack/Sheet.h"
#include "tools/pack/Tables.h"

static bool run(std::span<char*> words) {
    auto pictures = readTables(words[0], words[1]);
    if (!pictures) return false;
    const std::filesystem::path out = words[2];
    if (out.extension() != ".png") return pack(*pictures, out);
    float zoom = 1;
    if (words.size() > 3)
        std::erase_if(*pictures, [&](const Wanted& one) {
            return (one.name + " " + one.line).find(words[3]) == std::string::npos;
        });
    if (words.size() > 4 && !parse(words[4], zoom)) return false;
    return drawSheet(*pictures, out, zoom);
}

int main(int count, char** words) {
    if (count < 4) {
        std::cerr << "usage: pack ASSETS FAMILY OUT\n       pack ASSETS FAMILY SHEET.png [WORD [ZOOM]]\n";
        return 2;
    }
    return run({words + 1, words + count}) ? 0 : 1;
}
