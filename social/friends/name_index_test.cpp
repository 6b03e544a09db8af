#include "social/friends/name_index.h"

#include <gmock/gmock.h>

namespace Zal {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

TEST(NameIndexTest, EverybodyIsFoundByAnyPartOfHisNameAlone) {
  NameIndex<int> names;
  names.Add("Rex#0427", 1);
  names.Add("Trexie#1184", 2);
  names.Add("Tobin#7351", 3);
  names.Add("Rex#1184", 4);
  EXPECT_THAT(names.Find("rex"), ElementsAre(1, 2, 4));
  EXPECT_THAT(names.Find("X#1"), ElementsAre(4));
  EXPECT_THAT(names.Find("1184"), ElementsAre(2, 4));
  EXPECT_THAT(names.Find("tobin#7351"), ElementsAre(3));
  EXPECT_THAT(names.Find("427T"), IsEmpty()) << "across two names";
  EXPECT_THAT(names.Find("rexx"), IsEmpty());
  EXPECT_THAT(names.Find(""), IsEmpty());
}

}  // namespace
}  // namespace Zal
