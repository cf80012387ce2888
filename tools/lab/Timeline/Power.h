#pragma once

#include <string>

// What a scripted player does at power stations.
namespace Tools::Lab::Power {

// The first cube that somebody can pay for, if there is one.
bool BuyCube(const std::string& stationId);

}  // namespace Tools::Lab::Power
