#pragma once

#include <string>

#include "game/Setting/Rewards/StoreChestSetting.h"
#include "game/Setting/TranslatedText.h"

namespace Tovra {

// A crate that an event's store sells, under a name of the event's own.
struct EventStoreChestSetting : StoreChestSetting {
  void Fields(Engine::FieldList& f);

  TranslatedText Name;
};

}  // namespace Tovra
