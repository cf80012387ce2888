#pragma once

#include <cstdint>
#include <forward_list>
#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace Tovra {

// Nothing, or what a report tells under one key. It only points at texts, so it is good for the running call.
using AnalyticsValue =
    std::variant<std::monostate, bool, std::int64_t, double, std::string_view, std::span<const std::string>>;

struct AnalyticsParameter {
  std::string_view Key;
  AnalyticsValue Value;
};

// Parameters that are put together one by one: it keeps their texts, and their order.
class AnalyticsParameters {
 public:
  AnalyticsParameters() = default;
  AnalyticsParameters(std::initializer_list<AnalyticsParameter> parameters) { Add(parameters); }
  AnalyticsParameters(const AnalyticsParameters& other) { Add(other.All()); }
  AnalyticsParameters(AnalyticsParameters&&) noexcept = default;
  AnalyticsParameters& operator=(const AnalyticsParameters& other) {
    return *this = AnalyticsParameters(other);
  }
  AnalyticsParameters& operator=(AnalyticsParameters&&) noexcept = default;

  std::span<const AnalyticsParameter> All() const { return _parameters; }
  bool Contains(std::string_view key) const;

  // A key that is there already keeps its place.
  void Set(std::string_view key, const AnalyticsValue& value);
  // Keys that are there already keep their values.
  void Add(std::span<const AnalyticsParameter> parameters);
  void Add(std::initializer_list<AnalyticsParameter> parameters) {
    Add(std::span(parameters.begin(), parameters.size()));
  }

 private:
  std::string_view Kept(std::string_view text) { return _texts.emplace_front(text); }

  std::vector<AnalyticsParameter> _parameters;
  std::forward_list<std::string> _texts;
  std::forward_list<std::vector<std::string>> _lists;
};

}  // namespace Tovra
