// One of the news in full. The player turns to the next one and back. What he sees counts as read.
#pragma once
#include "engine/interface/canvas_group.h"
#include "engine/interface/scroll_view.h"
#include "features/news/news_events.h"
#include "ui/popups/popup.h"
#include "ui/widgets/previews/news_picture.h"

namespace Zal {

class PopupNewsItem : public Popup {
 public:
  static constexpr std::string_view POPUP_ID = "PopupNewsItemDetailedView";
  static constexpr Key<NewsList> EVENT_LIST = "EventList";
  static constexpr Key<int32_t> INDEX = "Index";

  // Nothing opens, and the log tells why, without news at this place.
  static void Open(const NewsList& news, int32_t index);

  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  const Ptr<NewsCenterBaseEvent>& CurrentNewsEvent() const { return _current; }

 protected:
  void OnEnabled() override;
  void OnFirstFrame() override;
  void OnFrame() override;
  void SetPopupParameters(const Parameters& parameters) override;

 private:
  void Show(int32_t index);
  void TurnTo(int32_t index);

  Ref<Text> _title, _dateText;
  Ref<NewsPicture> _banner;
  Ref<Engine::SceneObject> _blocks;
  Ref<Button> _topButton, _previousButton, _nextButton, _closeButton;
  NewsList _news;
  int32_t _index = 0;
  Ptr<NewsCenterBaseEvent> _current;
  Ref<Engine::CanvasGroup> _page;  // fades in when the player has turned to it
};

}  // namespace Zal
