#pragma once

#include <cstdint>
#include <functional>

namespace Tovra {

// How far a load from the asset catalogue has come.
struct AddressableLoadProgressReport {
  using Callback = std::function<void(const AddressableLoadProgressReport&)>;

  bool StillLoading() const { return !Completed; }
  bool LoadSuccess() const { return Completed && !HasError; }
  bool operator==(const AddressableLoadProgressReport&) const = default;

  bool Completed = false;
  bool HasError = false;
  float Progress = 0;
  // What was not yet on the device when the load began.
  std::int64_t DownloadSizeBytes = 0;
  // What was asked for could not be had, and another skin serves.
  bool IsStandIn = false;
};

}  // namespace Tovra
