#include "social/known_names.h"

#include "core/singleton/singleton.h"
#include "engine/core/error.h"
#include "events/chat_events.h"
#include "net/webservices/web_services_fixture.h"

namespace Zal {
namespace {

class KnownNamesTest : public OrvexNet::WebServicesFixture {
 protected:
  KnownNamesTest() { LogIn(); }
  ~KnownNamesTest() override { EventDelegate::Reset(); }

  bool Comes(int64_t account, const std::string& name) {
    SetAnswer("200 OK", R"({"uri": "/x", "data": {"collectionData": [{"collectionWebResourceId": )" +
                            std::to_string(account) + R"(, "validatedGamerId": ")" + name + R"(#0427"}]}})");
    return Engine::RepeatUntil([&] { return KnownNames::Instance().Of(account) == name; },
                               [&] { World.Step(0.001f); });
  }
};

TEST_F(KnownNamesTest, AScreenThatFailsKeepsNoNameFromOthers) {
  int told = 0;
  EventDelegate::ChatMissingInfoFetched.Add([] { throw Engine::InvalidOperation("A row is empty."); });
  EventDelegate::ChatMissingInfoFetched.Add([&told] { told++; });
  EXPECT_TRUE(Comes(8, "Rex"));
  EXPECT_TRUE(Comes(9, "Ivy"));
  EXPECT_EQ(told, 2);
}

}  // namespace
}  // namespace Zal
