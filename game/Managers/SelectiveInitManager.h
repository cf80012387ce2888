#pragma once

#include "game/Setting/Forward.h"

// Matches the running device against the configuration's rules for switching a feature off.
namespace Tovra::SelectiveInitManager {

bool CheckRules(const Engine::Ptr<SelectiveInitSettings>& rule);
bool IsExplicitlyAdsDisabledForDevice();

}  // namespace Tovra::SelectiveInitManager
