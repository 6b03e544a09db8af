#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "social/friends/friend_news.h"
#include "social/friends/friends_page.h"
#include "social/friends/popup_add_friend.h"
#include "social/friends/popup_sort_friends.h"
#include "social/menu/social_page.h"
#include "ui/popups/popup_templates.h"

namespace Zal {

const Setup FRIENDS([](Engine::World& world) {
  DefineManager<FriendNews>(world);
  DefinePopup<PopupAddFriend>(world);
  DefinePopup<PopupSortFriends>(world);
  DefineSocialTab<FriendsPage>(world, SocialTab::Friendlist, {"IDS_FRIENDS", {CallToActionId::Friend}});
});

}  // namespace Zal
