/*
 * Converts the bit mask of double-diamond purchases into text and edits single digits of it.
 */
#include "game/net/SummerActivityContent.h"

void SummerActivityContent::ParserDoubleRecord() {
    constexpr int many = 999;  // the number of products if the server does not send it
    if (userDiamondStalls == 0) userDiamondStalls = many;
    // The lowest bit comes first, so digit 0 is product 0: 5 with four products gives "1010".
    std::string bits;
    for (auto rest = static_cast<unsigned>(userDiamondDouble); rest != 0; rest /= 2) bits += rest % 2 ? '1' : '0';
    bits.resize(std::max<std::size_t>(bits.size(), static_cast<std::size_t>(userDiamondStalls)), '0');
    summerUserDiamondDoubleRecord = bits;
}

void SummerActivityContent::ChangeRecord(int value, int index) {
    summerUserDiamondDoubleRecord.replace(static_cast<std::size_t>(index), 1, std::to_string(value));
}
