#pragma once

#include "game/Core/BaseGameManager.h"
#include "game/Setting/Lookups/ConcentrateLookups.h"
#include "game/Setting/Lookups/EventLookups.h"
#include "game/Setting/Lookups/FeatureLookups.h"
#include "game/Setting/Lookups/LootLookups.h"
#include "game/Setting/Lookups/ManagerLookups.h"
#include "game/Setting/Lookups/MilestoneLookups.h"
#include "game/Setting/Lookups/PlaceLookups.h"
#include "game/Setting/Lookups/PriceLookups.h"
#include "game/Setting/Lookups/ProductLookups.h"
#include "game/Setting/Lookups/SkillLookups.h"
#include "game/Setting/Lookups/StoreLookups.h"
#include "game/Setting/Lookups/StrainLookups.h"

namespace Tovra {

// The one place through which the game reads its configuration. Each look-up answers from the indexes of the
// current document and balance files, so nothing is remembered that could go stale, and all are static. The
// first match in a list wins; a miss is an empty Ptr or span; an empty location or country is the current
// one.
class GameSettingsManager final : public BaseGameManager<GameSettingsManager>,
                                  public ConcentrateLookups,
                                  public EventLookups,
                                  public FeatureLookups,
                                  public LootLookups,
                                  public ManagerLookups,
                                  public MilestoneLookups,
                                  public PlaceLookups,
                                  public PriceLookups,
                                  public ProductLookups,
                                  public SkillLookups,
                                  public StoreLookups,
                                  public StrainLookups {
 public:
  static const GameSettings& Settings();
  static const DefaultSettings& Defaults();
};

}  // namespace Tovra
