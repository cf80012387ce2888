#pragma once

#include "game/Core/BaseComponent.h"

namespace Tovra {

class UILabel;

// The figures of the current processing room, with what further levels would add.
class ProcessingRoomStatsUI final : public BaseComponent {
 public:
  void Refresh();

  void Started() override { Refresh(); }
  void Fields(Engine::FieldList& f);

  // How far ahead it looks.
  int NumberOfLevels = 1;

 private:
  Engine::Ref<UILabel> _bottlesPerMinuteLabel, _bottleSizeLabel, _profitPerSecondLabel;
};

}  // namespace Tovra
