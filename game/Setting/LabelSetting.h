#pragma once

#include <string>
#include <string_view>

#include "game/Core/BaseNonComponent.h"

namespace Tovra {

// One text in all languages. Several rows may share a key.
struct LabelSetting : BaseNonComponent {
  // By a name such as "German". A language without a column reads the English one.
  const std::string& BodyForLanguage(std::string_view language) const;

  void Fields(Engine::FieldList& f);

  std::string Key;
  std::string Body_En;
  std::string Body_Fr;
  std::string Body_It;
  std::string Body_De;
  std::string Body_Es;
  std::string Body_Pt;
};

}  // namespace Tovra
