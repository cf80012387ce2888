#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Tovra {

// Answers from the saved game on which side of each A/B test the player is.
struct TestGroupQueries {
  // In group B, of whichever version of the test.
  static bool IsInGroup(std::string_view testId);
  // The configured tests in whose group B he is.
  static std::vector<std::string> GetAllAssignedTestGroups();
  // Each test that he takes part in, with his group: "side_gigs || B".
  static std::vector<std::string> GroupAssignmentsUserProperty();
};

}  // namespace Tovra
