#pragma once

#include <string>
#include <vector>

#include "engine/Records/FieldList.h"

namespace Tovra {

// What a locked country shows of itself: some of its strains, and two of its managers.
struct CountryVisual {
  void Fields(Engine::FieldList& f) {
    f("CountryId", CountryId);
    f("StrainIds", StrainIds);
    f("ManagerIds", ManagerIds);
  }

  std::string CountryId;
  std::vector<std::string> StrainIds;
  std::vector<std::string> ManagerIds;
};

}  // namespace Tovra
