#pragma once

#include <cstddef>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "game/Setting/Check/Finding.h"

namespace Tovra::Check {

using Ids = std::set<std::string, std::less<>>;

// A key path in a document, at which findings are made.
class Place {
 public:
  explicit Place(std::vector<Finding>& findings, std::string path = {})
      : _findings(&findings), _path(std::move(path)) {}

  Place operator[](std::string_view key) const;
  Place Element(std::size_t position) const;

  // A finding that was made before is not made again.
  void Report(std::string_view reason) const;
  // Both report unless it holds, and tell whether it does.
  bool Expect(bool holds, std::string_view reason) const;
  bool ExpectAmong(const Ids& known, std::string_view id, std::string_view noun) const;
  // The same for an id that may be left empty.
  void ExpectEmptyOrAmong(const Ids& known, std::string_view id, std::string_view noun) const;

 private:
  std::vector<Finding>* _findings;
  std::string _path;
};

std::string Quoted(std::string_view text);

}  // namespace Tovra::Check
