#include "devtools/menus/game/reading_menus.h"

#include "core/util/localize.h"
#include "data/manager/data_manager.h"
#include "data/records/settings/loading_tips_data.h"
#include "engine/scene/template.h"
#include "events/debug_menu_events.h"
#include "features/news/news_center.h"
#include "features/news/popup_news_item.h"
#include "features/purchase_gift/popup_ftci_offer.h"
#include "session/player/player_save.h"
#include "session/time/network_timer.h"
#include "ui/popups/popup_manager.h"
#include "ui/widgets/previews/preview_image_loader.h"
#include "ui/widgets/template_parts.h"

namespace Zal {

// --- Tips: the first one is the next that the search for an opponent shows

namespace {

template <class Picture>
void ListPicture(DebugMenu& menu, const Picture& picture) {
  if (!picture) return menu.Value("Picture", "none");
  static constexpr float SIZE = 220;
  menu.Value("Picture", picture->NameWithinBundle());
  menu.Room(picture->NameWithinBundle(), SIZE, [picture](Engine::SceneObject& room) {
    auto& image = Engine::Instantiate(Engine::Template<PreviewImageLoader>(), &room);
    PutPart(image.Owner(), {}, {SIZE, SIZE});
    image.LoadImageFromBundle(*picture);
  });
}

}  // namespace

void ShowLoadingTipsMenu(DebugMenu& menu) {
  DataManager& data = DataManager::Instance();
  auto& tips = data.PlayerTipList;
  if (tips.empty()) data.ResetPlayerTipList();
  menu.Value("Highest trophies", std::to_string(PlayerSave::Instance().PlayerStatus->HighestTrophies));
  if (tips.empty()) return menu.Value("Tips", "none");
  menu.Value("Next tip", tips.front()->Body);
  menu.Value("Text", Localize(tips.front()->Body));
  ListPicture(menu, tips.front()->Icon.GetNoWarning());
  menu.Value("Tips remaining", std::to_string(tips.size() - 1));
  menu.Buttons({{"Next tip",
                 [&tips] {
                   if (!tips.empty()) tips.erase(tips.begin());
                 }},
                {"Reset tips", [&data] { data.ResetPlayerTipList(); }}});
}

// --- News

namespace {

Ptr<NewsComponentFlattener> BlockOf(NewsComponentType type) {
  const auto block = New<NewsComponentFlattener>();
  block->Type = type;
  return block;
}
Ptr<GlimraComponentText> TextBlock(const std::string& text) {
  const auto block = New<GlimraComponentText>();
  block->TextLocKeyRaw = text;
  return block;
}
Ptr<NewsComponentFlattener> Body(const std::string& text) {
  const auto block = BlockOf(NewsComponentType::BodyText);
  block->BodyText = TextBlock(text);
  return block;
}
Ptr<NewsComponentFlattener> Picture(const std::string& path, NewsImageSize size) {
  const auto block = BlockOf(NewsComponentType::Image);
  block->Image = New<GlimraComponentImage>();
  block->Image->ImageCDNPath = path;
  block->Image->ImageSize = size;
  return block;
}
Ptr<NewsComponentFlattener> Cards(const std::vector<std::string>& names) {
  const auto block = BlockOf(NewsComponentType::CardListGrid);
  block->CardListGrid = New<GlimraComponentCardListGrid>();
  block->CardListGrid->DevNames = names;
  return block;
}

// With blocks of the usual kinds, to see how news are laid out.
Ptr<NewsCenterBaseEvent> MadeUpNews() {
  std::string longText;
  for (int i = 0; i < 16; i++) longText += "Second test with bigger text, ";
  const auto news = New<NewsCenterGenericEvent>();
  news->Date = NetworkTimer::GetServerTimeOffset();
  news->BannerImageCDNPath = "calendar.png";
  news->Title = TextBlock("This is a dummy title");
  news->ShortDescription = TextBlock("This is a short description for a news item");
  news->Components = {Cards({"CARE_TOYS", "ATTACK_BOOST", "care_toys"}),
                      Picture("boost.png", NewsImageSize::Large),
                      Body("This is a dummy text for a dummy news"),
                      Picture("chest.png", NewsImageSize::Medium),
                      Body(longText),
                      Picture("boost.png", NewsImageSize::Small)};
  return news;
}

}  // namespace

void ShowNewsMenu(DebugMenu& menu) {
  NewsList& madeUp = menu.Keep<NewsList>();
  NewsList all = NewsCenter::Instance().GetNews();
  menu.Value("News", std::to_string(all.size()));
  all.insert(all.end(), madeUp.begin(), madeUp.end());
  menu.Value("With made-up ones", std::to_string(all.size()));
  menu.Button("Add made-up news", [&madeUp] { madeUp.push_back(MadeUpNews()); });
  menu.Button("Read news", [all] {
    PopupNewsItem::Open(all, 0);
    EventDelegate::FireClickCloseDebugMenu();
  });
}

// --- Popups

void ShowPopupsMenu(DebugMenu& menu) {
  menu.Button("Gift for a purchase", [] {
    PopupManager::Instance().Show(PopupFtciOffer::POPUP_ID);
    EventDelegate::FireCloseDebugMenu();
  });
}

}  // namespace Zal
