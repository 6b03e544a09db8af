// The tab of the news centre that lists the news. A tap on one opens it.
#pragma once
#include "engine/interface/button.h"
#include "engine/interface/recycling_list.h"
#include "features/news/news_events.h"
#include "ui/widgets/previews/news_picture.h"
#include "ui/widgets/timer.h"

namespace Zal {

class NewsRow : public Engine::Component {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override;
  // With its place among them.
  void Show(const Ptr<NewsCenterBaseEvent>& news, int32_t index);
  // As read, when he has read them meanwhile.
  void RefreshState();
  Engine::Button& OpenButton() const { return *_readButton; }

 private:
  void OnDisabled() override;
  void ShowBanner(const NewsCenterBaseEvent& news);

  Engine::Ref<NewsPicture> _picture;
  Engine::Ref<Engine::Text> _newsTitle, _newsDescription, _newsDate;
  Engine::Ref<Timer> _bannerText;
  Engine::Ref<Engine::SceneObject> _newDot;
  Engine::Ref<Engine::Button> _readButton;
  Ptr<NewsCenterBaseEvent> _shown;
  int32_t _index = 0;
};

class NewsListView : public Engine::Component, public Engine::RecyclingListSource {
 public:
  void Describe(Fields& fields) override;
  void ArrangeTemplate() override { _news->UseCells<NewsRow>(); }

  int32_t GetItemCount() override { return static_cast<int32_t>(_shown.size()); }
  void SetCell(Engine::SceneObject& cell, int32_t index) override;

 private:
  void OnEnabled() override;
  void Refresh();

  Engine::Ref<Engine::RecyclingList> _news;
  Engine::Ref<Engine::Text> _emptyText;
  NewsList _shown;
};

}  // namespace Zal
