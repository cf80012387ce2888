#include "game/Setting/Features/AvatarSetting.h"

#include "engine/Records/FieldList.h"

namespace Tovra {

void AvatarSetting::Fields(Engine::FieldList& f) {
  f("k", Key);
  f("ak", AddressableKey);
  f("n", Name);
}

}  // namespace Tovra
