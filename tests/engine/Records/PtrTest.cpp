/*
 * Uses a null Ptr to an incomplete type and expects an exception with the type's name, without its
 * const.
 */
#include <gmock/gmock.h>

#include "engine/Records/Ptr.h"

namespace Engine {

struct Undefined;

TEST(Ptr, UsingAMissingRecordThrowsItsName) {
  const Ptr<const Undefined> missing = Ptr<Undefined>();
  EXPECT_TRUE(missing == nullptr);
  EXPECT_THAT([&] { missing.operator->(); },
              testing::ThrowsMessage<std::logic_error>(testing::StrEq("there is no Undefined")));
}

}  // namespace Engine
