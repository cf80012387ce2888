/*
 * Builds the paths of a document and collects findings at them. Places made from one another write
 * to the same vector, which belongs to the caller and must outlive them.
 */
#include "game/Setting/Check/Place.h"

#include <algorithm>

namespace Tovra::Check {

Place Place::operator[](std::string_view key) const {
  // No dot is put at the root: "ps", element 0 and "pm" give "ps[0].pm".
  return Place(*_findings, _path + (_path.empty() ? "" : ".") + std::string(key));
}

Place Place::Element(std::size_t position) const {
  return Place(*_findings, _path + "[" + std::to_string(position) + "]");
}

void Place::Report(std::string_view reason) const {
  const Finding finding{_path, std::string(reason)};
  // Path and reason must both match, so one place can have several findings.
  if (std::ranges::find(*_findings, finding) == _findings->end()) _findings->push_back(finding);
}

bool Place::Expect(bool holds, std::string_view reason) const {
  if (!holds) Report(reason);
  return holds;
}

bool Place::ExpectAmong(const Ids& known, std::string_view id, std::string_view noun) const {
  if (known.contains(id)) return true;
  Report("there is no " + std::string(noun) + " " + Quoted(id));
  return false;
}

void Place::ExpectEmptyOrAmong(const Ids& known, std::string_view id, std::string_view noun) const {
  if (!id.empty()) ExpectAmong(known, id, noun);
}

std::string Quoted(std::string_view text) { return '"' + std::string(text) + '"'; }

}  // namespace Tovra::Check
