#include "backend/account_store.h"

#include "engine/core/error.h"
#include "engine/files/temporary_folder.h"

namespace Backend {
namespace {

class AccountStoreTest : public testing::Test {
 protected:
  // What a server knows that has just been started.
  Engine::Ptr<Account> LogIn(const std::string& secret = "key") const {
    return AccountStore(Folder).LogInVisitor("ann", secret);
  }
  Engine::TemporaryFolder Folder;
};

TEST_F(AccountStoreTest, AChangeIsThereForGoodOrNotAtAll) {
  AccountStore store(Folder);
  const auto ann = store.LogInVisitor("ann", "key");
  store.Change(*ann, [&] { ann->State["level"] = 7; });
  EXPECT_THROW(store.Change(*ann,
                            [&] {
                              ann->State["level"] = 8;
                              throw Engine::InvalidOperation("no");
                            }),
               Engine::InvalidOperation);
  EXPECT_EQ(ann->State.Get<int>("level"), 7);
  EXPECT_EQ(LogIn()->State.Get<int>("level"), 7);
  EXPECT_EQ(LogIn()->Id, ann->Id);
  EXPECT_FALSE(LogIn("guess"));
}

TEST_F(AccountStoreTest, ADamagedAccountIsKeptAsideAndThePlayerCanPlay) {
  const std::string file = "accounts/" + std::to_string(LogIn()->Id);
  Folder.Write(file, Folder.Read(file).substr(0, 20));
  const auto fresh = LogIn();
  ASSERT_TRUE(fresh);
  EXPECT_EQ(fresh->State.size(), 0u);
  EXPECT_TRUE(Folder.Has(file + ".damaged"));
}

}  // namespace
}  // namespace Backend
