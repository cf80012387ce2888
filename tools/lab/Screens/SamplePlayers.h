/*
 * Holds made-up player names, both ordinary ones and ones that strain a label by width, markup or
 * letters outside ASCII, together with avatar names to go with them.
 */
#pragma once

namespace Tools::Lab {

// What players call themselves, and the avatars that they have chosen.
inline constexpr const char* ShortNames[] = {"Ida", "Budd", "Mo", "Fern", "Rusty"};
// The fourth name is split before "ek" because a hex escape takes in all hex digits that follow,
// and `e` is one.
inline constexpr const char* LongNames[] = {"Wolfeschlegelsteinhausen", "<size=200>Mr. Gardener</size>",
                                            "The Queen of All Sprinklers",
                                            "\xC3\x96zg\xC3\xBCr \xC3\x87i\xC3\xA7"
                                            "ek",
                                            "WWWWWWWWWWWWWWWWWWWWWWWW"};
inline constexpr const char* Avatars[] = {"Male Manager 1", "Female Manager 2", "Female Manager 1",
                                          "Male Manager 3", ""};

}  // namespace Tools::Lab
