/*
 * Reads the list of packages from JSON by way of the two Fields methods, and checks each
 * fingerprint before the index is handed out.
 */
#include "engine/Storage/PackageIndex.h"

#include "engine/Records/FieldList.h"
#include "engine/Records/Json.h"

namespace Engine {

bool PackageIndex::Package::Carries(std::string_view key) const {
  return std::ranges::find(Keys, key) != Keys.end();
}

void PackageIndex::Package::Fields(FieldList& f) {
  f("keys", Keys);
  f("layout", Layout);
  f("size", Size);
  f("sha256", Sha256);
}

PackageIndex PackageIndex::Read(std::string_view text) {
  PackageIndex index = Json::Parse<PackageIndex>(text);
  // A SHA-256 is 64 hex digits, and only lowercase ones pass, so FileName can contain no slash
  // from here.
  for (const Package& package : index.Packages) {
    // It becomes part of a path and of an address.
    if (package.Sha256.size() != 64 || package.Sha256.find_first_not_of("0123456789abcdef") != text.npos) {
      throw std::runtime_error("a package has a malformed fingerprint");
    }
  }
  return index;
}

void PackageIndex::Fields(FieldList& f) { f("packages", Packages); }

}  // namespace Engine
