#include "features/news/news_pages.h"

#include <algorithm>

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/social/social_resource_data.h"
#include "engine/device/device.h"
#include "engine/interface/text.h"
#include "engine/scene/world.h"
#include "features/news/block_views.h"
#include "platform/consent/legislation_util.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

namespace {

struct Page {
  const char* TextKey;
  std::string SocialUrls::* Address;
};
constexpr Page PAGES[] = {{"IDS_NEWS_PAGE_FRIENDS", &SocialUrls::FacebookUrl},
                          {"IDS_NEWS_PAGE_VIDEOS", &SocialUrls::YoutubeUrl},
                          {"IDS_NEWS_PAGE_PICTURES", &SocialUrls::IntsagramUrl},
                          {"IDS_NEWS_PAGE_MESSAGES", &SocialUrls::TwitterUrl},
                          {"IDS_NEWS_PAGE_FORUM", &SocialUrls::VBulletinUrl}};
constexpr float HEIGHT = 84, GAP = 12;

// Empty for a page that there isn't, or not for this player.
std::string AddressOf(const Page& page) {
  const bool isAllowed =
      LegislationUtil::AgeGate::CanUserSee(PermissionName::SocialNetworks) != PermissionValue::Restricted;
  const auto addresses = DataManager::Instance().Data.SocialUrl.Get();
  return isAllowed && addresses ? (*addresses).*page.Address : "";
}

}  // namespace

void NewsCenterStaticLinks::Describe(Engine::Fields& fields) {
  fields("_pageButtons", _pageButtons, Engine::Count{int(std::size(PAGES))});
}

void NewsCenterStaticLinks::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
}

bool NewsCenterStaticLinks::HasPages() {
  return std::ranges::any_of(PAGES, [](const Page& page) { return !AddressOf(page).empty(); });
}

void NewsCenterStaticLinks::OnEnabled() {
  std::vector<Engine::SceneObject*> shown;
  for (size_t i = 0; i < _pageButtons.size(); i++) {
    Engine::Button& button = *_pageButtons[i];
    const std::string address = AddressOf(PAGES[i]);
    button.Owner().SetActive(!address.empty());
    if (address.empty()) continue;
    shown.push_back(&button.Owner());
    Engine::Text& label = *button.Owner().GetBelow<Engine::Text>(Engine::Search::All);
    label.FontSize = 30;
    label.SetText(Localize(PAGES[i].TextKey));
    _listeners.Add(button.Clicked,
                   [this, address] { GetWorld().Get<Engine::Device>().Requests.OpenAddress(address); });
  }
  const float step = (NEWS_WIDTH + GAP) / float(std::size(PAGES));
  for (size_t i = 0; i < shown.size(); i++) {
    const float place = step * (float(i) - float(shown.size() - 1) / 2);
    PutPart(*shown[i], {place, 0}, {step - GAP, HEIGHT});
  }
}

}  // namespace Zal
