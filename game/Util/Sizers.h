#pragma once

#include "engine/Arranging/Grid.h"

// Ways of sizing and stacking beside the engine's rows, columns, grids and fitters.
namespace Tovra {

// A grid that aligns its last line by itself, so that a centred one has no gap at its end.
class CenteredGridLayoutGroup final : public Engine::Grid {
 private:
  bool AlignsLastLine() const override { return true; }
};

}  // namespace Tovra
