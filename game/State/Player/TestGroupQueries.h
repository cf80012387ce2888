#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Tovra {

// Answers from the saved game on which side of each A/B test the player is.
struct TestGroupQueries {
  // In group B, of whichever version of the test.
  static bool IsInGroup(std::string_view testId);
  // Not before he takes part in any.
  static bool IsTestLive(std::string_view testId);
  // The tests in whose group B he is, also those that have left the configuration.
  static std::vector<std::string> AssignedTestGroupIds();
  // The configured tests in whose group B he is.
  static std::vector<std::string> GetAllAssignedTestGroups();
  // Each test that he takes part in, with his group: "side_gigs || B".
  static std::vector<std::string> GroupAssignmentsUserProperty();
};

}  // namespace Tovra
