#pragma once

#include <string_view>
#include <unordered_map>
#include <vector>

#include "game/Setting/Forward.h"
#include "game/Setting/LocalizationLabelsSetting.h"

namespace Tovra {

// A labels file whose rows are found by key, without regard to case.
class LabelIndex {
 public:
  LabelIndex() = default;
  // Throws a Json::Error for a text that is no labels file.
  explicit LabelIndex(std::string_view json);

  RecordSpan<LabelSetting> All() const { return _file.Labels; }
  // In the order of the file. The empty key has none.
  RecordSpan<LabelSetting> Find(std::string_view key) const;

 private:
  struct Hash {
    std::size_t operator()(std::string_view key) const;
  };
  struct Equal {
    bool operator()(std::string_view a, std::string_view b) const;
  };

  LocalizationLabelsSetting _file;
  // The keys lie in the rows.
  std::unordered_map<std::string_view, std::vector<Engine::Ptr<LabelSetting>>, Hash, Equal> _rowsByKey;
};

}  // namespace Tovra
