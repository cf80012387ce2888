#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/Forward.h"

namespace Engine {

// What a content server says of the packages of art that it has.
struct PackageIndex {
  struct Package {
    bool Carries(std::string_view key) const;
    // On the server and on the device. A changed package has another one.
    std::string FileName() const { return Sha256 + ".pack"; }

    void Fields(FieldList& f);

    std::vector<std::string> Keys;
    // The one of its layouts that it stands for.
    std::string Layout;
    std::int64_t Size = 0;
    std::string Sha256;
  };

  static constexpr std::string_view FileName = "Catalogue.json";

  // Throws when the text is none, or a fingerprint is none.
  static PackageIndex Read(std::string_view text);

  void Fields(FieldList& f);

  std::vector<Package> Packages;
};

}  // namespace Engine
