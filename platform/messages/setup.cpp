#include "core/setup/setup.h"

#include "core/setup/definitions.h"
#include "platform/messages/push_messages.h"
#include "platform/messages/push_topics.h"

namespace Zal {

const Setup PUSH_MESSAGES([](Engine::World& world) {
  DefineManager<PushMessages>(world);
  DefineManager<PushTopics>(world);
});

}  // namespace Zal
