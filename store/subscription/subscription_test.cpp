#include "events/store_events.h"
#include "store/subscription/popup_restore.h"
#include "store/subscription/subscription_manager.h"
#include "ui/popups/popup_fixture.h"

namespace Zal {
namespace {

class SubscriptionTest : public PopupFixture {};

TEST_F(SubscriptionTest, ARestoreAlwaysComesToAnEnd) {
  SubscriptionManager& store = _world.AddObject("Store").Add<SubscriptionManager>();
  int asked = 0;
  SubscriptionManager::Answer answer;
  store.RestoreTransactions = [&](SubscriptionManager::Answer callback) { asked++, answer = callback; };
  _popups.Show(PopupRestore::POPUP_ID);
  Tap("_restoreButton");
  _world.Step(3, 25);
  EXPECT_EQ(TextOf("_body"), "IDS_APPSTORE_SYNC_FAIL");
  answer(true);
  EXPECT_EQ(TextOf("_body"), "IDS_APPSTORE_SYNC_FAIL") << "too late";
  Tap("_doneButton");
  EXPECT_FALSE(_popups.IsPopupOpen());

  _popups.Show(PopupRestore::POPUP_ID);
  Tap("_restoreButton");
  answer(true);
  EXPECT_EQ(TextOf("_body"), "IDS_SUBSCRIPTION_RESTORE_FAIL") << "there was nothing to restore";

  _popups.Show(PopupRestore::POPUP_ID);
  Tap("_restoreButton");
  answer(false);
  EXPECT_EQ(TextOf("_body"), "IDS_APPSTORE_SYNC") << "what he has paid for may be on its way";
  EventDelegate::OnBuyTransactionDoneEvent.Raise(New<Parameters>());
  _world.Step(4, 1);
  EXPECT_EQ(TextOf("_body"), "IDS_PURCHASES_RESTORED");
  EXPECT_EQ(asked, 3);
}

}  // namespace
}  // namespace Zal
