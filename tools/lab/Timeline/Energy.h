#pragma once

#include <string>

// What a scripted player does with the cash of the countries that he has left behind.
namespace Tools::Lab::Energy {

// One cube for the country's power station, from whichever older country can pay for it and has rested.
bool BuyCube(const std::string& countryId);

}  // namespace Tools::Lab::Energy
