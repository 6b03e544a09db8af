#include "features/news/news_pages.h"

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
  std::string SocialUrls::*Address;
};
constexpr Page PAGES[] = {{"IDS_NEWS_PAGE_FRIENDS", &SocialUrls::FacebookUrl},
                          {"IDS_NEWS_PAGE_VIDEOS", &SocialUrls::YoutubeUrl},
                          {"IDS_NEWS_PAGE_PICTURES", &SocialUrls::IntsagramUrl},
                          {"IDS_NEWS_PAGE_MESSAGES", &SocialUrls::TwitterUrl},
                          {"IDS_NEWS_PAGE_FORUM", &SocialUrls::VBulletinUrl}};
constexpr float HEIGHT = 84, GAP = 12;

void Open(std::string SocialUrls::*address) {
  const auto pages = DataManager::Instance().Data.SocialUrl.Get();
  if (pages && !((*pages).*address).empty())
    Engine::World::Current().Get<Engine::Device>().Requests.OpenAddress((*pages).*address);
}

}  // namespace

void NewsCenterStaticLinks::Describe(Engine::Fields& fields) {
  fields("_pageButtons", _pageButtons, Engine::Count{int(std::size(PAGES))});
}

void NewsCenterStaticLinks::ArrangeTemplate() {
  Owner().Add<Engine::LayoutElement>().PreferredHeight = HEIGHT;
  const float step = (NEWS_WIDTH + GAP) / float(std::size(PAGES));
  for (size_t i = 0; i < _pageButtons.size(); i++) {
    const float place = step * (float(i) - float(std::size(PAGES) - 1) / 2);
    PutPart(_pageButtons[i]->Owner(), {place, 0}, {step - GAP, HEIGHT});
  }
}

void NewsCenterStaticLinks::OnEnabled() {
  const bool isAllowed =
      LegislationUtil::AgeGate::CanUserSee(PermissionName::SocialNetworks) != PermissionValue::Restricted;
  for (size_t i = 0; i < _pageButtons.size(); i++) {
    Engine::Button& button = *_pageButtons[i];
    button.Owner().SetActive(isAllowed);
    Engine::Text& label = *button.Owner().GetBelow<Engine::Text>(Engine::Search::All);
    label.FontSize = 30;
    label.SetText(Localize(PAGES[i].TextKey));
    _listeners.Add(button.Clicked, [i] { Open(PAGES[i].Address); });
  }
}

}  // namespace Zal
