#include "net/protocol/sfc_serializer.h"

#include <gtest/gtest.h>
#include <map>

#include "base/support/guid.h"
#include "base/values/time.h"
#include "engine/fields/fields.h"
#include "net/protocol/errors.h"
#include "net/protocol/messages.h"
#include "net/protocol/packet.h"
#include "net/protocol/request_hash.h"

namespace OrvexNet {
namespace {

using Engine::New;
using Engine::Ptr;

enum class Act : int32_t { First = 3, Legacy = 7 };
constexpr std::array<Engine::EnumerationName, 2> ACTS = {{{3, "f"}, {7, "pc2"}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(Act) { return ACTS; }

enum class Weather : int32_t { Sun, Rain };
constexpr std::array<Engine::EnumerationName, 3> WEATHERS = {{{0, "sun"}, {1, "rain"}, {0, ""}}};
constexpr std::span<const Engine::EnumerationName> NamesOf(Weather) { return WEATHERS; }

struct Place {
  int64_t X = 0;
  void Describe(Engine::Fields& fields) { fields("x", X); }
};

struct MapsResponse : SfcResponse {
  void Describe(Engine::Fields& fields) override {
    fields("act", Stage);
    fields("b", Flag, Engine::Optional{});
    fields("d", Counts, Engine::Optional{});
    fields("g", Id, Engine::Optional{});
    fields("i", Number, Engine::Optional{});
    fields("l", Places, Engine::Optional{});
    fields("t", Time, Engine::Optional{});
    fields("raw", Raw, Engine::Optional{});
    fields("any", Anything, Engine::Optional{});
    SfcResponse::Describe(fields);
  }
  Act Stage = Act::Legacy;
  bool Flag = false;
  std::map<int64_t, int32_t> Counts;
  Orvex::Guid Id;
  int32_t Number = -1;
  std::vector<Place> Places = {{1}};
  std::optional<Orvex::DateTime> Time;
  Ptr<GameServerMap> Raw;
  SessionValue Anything;
};

struct MapsRequest : SfcRequestFor<MapsResponse> {
  void Describe(Engine::Fields& fields) override {
    fields("srid", Note);
    fields("_note", Local, Engine::Optional{});
    fields("kts", KeyTime);
    fields("vals", Values, Engine::Optional{});
    SfcRequestFor::Describe(fields);
  }
  std::optional<std::string> Note;
  std::string Local;
  int64_t KeyTime = 5;
  std::vector<int32_t> Values;
};
const SfcCommand<MapsRequest> MAPS("test.maps", {.Critical = CriticalLevel::High});

TEST(SfcSerializerTest, ReceivedValuesTakeTheTypesOfTheirFields) {
  const auto place = New<GameServerMap>(GameServerMap{{"x", 4}});
  const GameServerMap map = {{"act", "f"},
                             {"b", int64_t(1)},
                             {"d", New<GameServerMap>(GameServerMap{{"7", 9}})},
                             {"g", "00112233-4455-6677-8899-aabbccddeeff"},
                             {"i", "12"},
                             {"l", SessionList{place}},
                             {"t", 0},
                             {"raw", place},
                             {"any", uint8_t(3)},
                             {"ok", false}};
  MapsResponse response;
  SfcSerializer::InitializeObject(response, map);
  EXPECT_EQ(response.Stage, Act::First);
  EXPECT_TRUE(response.Flag);
  EXPECT_EQ(response.Counts, (std::map<int64_t, int32_t>{{7, 9}}));
  EXPECT_EQ(response.Number, 12);
  EXPECT_EQ(SfcSerializer::ToMap(response)->Get<std::string>("g"), map.Get<std::string>("g"));
  ASSERT_EQ(response.Places.size(), 2u) << "what came follows what was there";
  EXPECT_EQ(response.Places[1].X, 4);
  EXPECT_EQ(response.Time, Orvex::DateTime(1970, 1, 1));
  EXPECT_EQ(response.Raw, place) << "a map is handed over as it is";
  EXPECT_EQ(response.Anything.Type(), DataType::Byte);
}

TEST(SfcSerializerTest, ANewerServersNamesMayReadAsAKnownOne) {
  struct Forecast : Engine::Object {
    void Describe(Engine::Fields& fields) override { fields("w", Today); }
    Weather Today = Weather::Rain;
  };
  for (const auto& [name, weather] : {std::pair("rain", Weather::Rain), std::pair("hail", Weather::Sun)}) {
    Forecast forecast;
    SfcSerializer::InitializeObject(forecast, GameServerMap{{"w", name}});
    EXPECT_EQ(forecast.Today, weather) << name;
  }
}

TEST(SfcSerializerTest, ValuesOfOtherKindsAreMismatches) {
  const GameServerMap MISMATCHES[] = {
      {{"i", int64_t(5'000'000'000)}}, {{"i", nullptr}}, {{"act", 3}}, {{"act", "F"}}, {{"l", 1}},
      {{"d", SessionList{}}},          {{"raw", "text"}}};
  for (const GameServerMap& map : MISMATCHES) {
    MapsResponse response;
    EXPECT_THROW(SfcSerializer::InitializeObject(response, map), TypeMismatchException) << map.ToString();
  }
  MapsResponse response;
  EXPECT_THROW(SfcSerializer::InitializeObject(response, GameServerMap{{"i", "x"}}), Engine::FormatError);
  try {
    SfcSerializer::InitializeObject(response, GameServerMap{{"i", SessionList{}}});
    FAIL();
  } catch (const TypeMismatchException& error) {
    EXPECT_STREQ(error.what(), "Type mismatch: received list and expected int while deserializing: i");
  }
}

TEST(SfcSerializerTest, OnlyAnAcceptingResponseNeedsItsKeys) {
  MapsResponse response;
  SfcSerializer::InitializeObject(response, GameServerMap{{"ok", false}});
  EXPECT_EQ(response.Stage, Act::Legacy);
  try {
    SfcSerializer::InitializeObject(response, GameServerMap{{"ok", true}, {"nt", 0}, {"re", "O"}});
    FAIL();
  } catch (const MissingNonOptionalParameterException& error) {
    EXPECT_STREQ(
        error.what(),
        "Expected non-optional game server parameter(s) \"act, s, uu\" for command \"MapsResponse\", but was "
        "not found in deserialized packet.");
  }
}

TEST(SfcSerializerTest, FieldsAreWrittenInTheOrderOfTheirKeys) {
  MapsRequest request;
  EXPECT_THROW(SfcSerializer::ToMap(request), MissingNonOptionalParameterException);
  request.Note = "";
  request.SequenceId = 4;
  EXPECT_EQ(SfcSerializer::ToMap(request)->ToString(),
            "{\n  \"kts\": 5,\n  \"re\": \"O\",\n  \"s\": 4,\n  \"srid\": \"\"\n}");
}

TEST(PacketTest, RequestsComeBackAsObjectsOfTheirClass) {
  const auto request = New<MapsRequest>();
  request->Note = "n";
  std::vector<uint8_t> bytes;
  Serialize(Packet(New<Command>(request->Id(), request)), bytes);
  const auto map = SfcReader(bytes).ReadValue().ToMap();
  EXPECT_EQ(map->begin()->first, "a");
  EXPECT_EQ(map->begin()->second.Type(), DataType::Short);
  EXPECT_EQ(map->Find("c")->Type(), DataType::Byte);
  EXPECT_EQ(map->Get<Ptr<GameServerMap>>("p")->Get<int64_t>("r"), 1);

  const Packet packet = DeserializePacket(bytes, PacketSource::Client);
  EXPECT_EQ(packet.ActionId, 13);
  const auto command = packet.Payload.As<Command>();
  EXPECT_EQ(command->Name, "test.maps");
  EXPECT_EQ(command->Payload.As<MapsRequest>()->Note, "n");
}

TEST(PacketTest, BrokenEnvelopesSayWhatTheyLack) {
  const auto decode = [](const SessionValue& root) {
    std::vector<uint8_t> bytes;
    SfcWriter(bytes).WriteValue(root);
    return DeserializePacket(bytes, PacketSource::Server);
  };
  const auto packet = [](GameServerMap command) {
    return New<GameServerMap>(
        GameServerMap{{"a", 13}, {"c", 1}, {"p", New<GameServerMap>(std::move(command))}});
  };
  const std::pair<SessionValue, const char*> CASES[] = {
      {New<GameServerMap>(), "Packet was missing action ID."},
      {New<GameServerMap>(GameServerMap{{"a", 1}}), "Packet was missing controller ID."},
      {New<GameServerMap>(GameServerMap{{"a", 1}, {"c", 1}}), "Packet was missing command data."},
      {packet({}), "Command was missing name."},
      {packet({{"c", "c.gs"}}), "Command was missing payload."}};
  for (const auto& [root, message] : CASES) {
    try {
      decode(root);
      ADD_FAILURE() << message;
    } catch (const MissingNonOptionalParameterException& error) {
      EXPECT_STREQ(error.what(), message);
    }
  }
  EXPECT_THROW(decode("text"), TypeMismatchException);
  EXPECT_EQ(decode(packet({{"c", "nobody.knows"}})).Payload, nullptr);
}

TEST(MessageRegistryTest, OneIdCannotNameTwoClasses) {
  MessageRegistry registry;
  registry.AddRequest(ClassOf<MapsRequest>("x"));
  registry.AddRequest(ClassOf<MapsRequest>("x"));
  EXPECT_NE(registry.FindRequest("x"), nullptr);
  registry.AddRequest(ClassOf<KeepAliveRequest>("x"));
  EXPECT_THROW(registry.FindRequest("x"), AlreadyExistingCommandException);
  EXPECT_THROW(registry.FindServerMessage("y"), AlreadyExistingCommandException);
}

TEST(MessagesTest, TheHandshakeNamesItsClient) {
  const auto map = SfcSerializer::ToMap(HandshakeRequest());
  EXPECT_EQ(map->size(), 3u);
  EXPECT_EQ(map->Get<std::string>("cl").size(), 13u);
  EXPECT_TRUE(map->Get<std::string>("cl").ends_with("::"));
}

TEST(RequestHashTest, TheTextIsMadeOfTheValuesInTheOrderOfAllKeys) {
  MapsRequest request;
  request.Note = "note";
  request.SequenceId = 42;
  request.Values = {1, 23};
  const auto hashOf = [&request](std::string_view salt) {
    return GenerateHash(*SfcSerializer::ToMap(request), request.Id(), salt, "words");
  };
  // The MD5 of the values of command, kts, re, s, salt, secret, srid and vals:
  // "test.maps5O42SALTwordsnote123".
  const std::string hash = hashOf("SALT");
  EXPECT_EQ(hash, "9e1279f10d70056b5fdf3dc184806d65");
  request.Hash = hash;
  request.Local = "local";
  EXPECT_EQ(hashOf("SALT"), hash) << "neither the old hash nor underscored keys count";
  EXPECT_NE(hashOf(""), hash);
}

TEST(RequestHashTest, KeysOfTheHashItselfAreTaken) {
  EXPECT_THROW(GenerateHash({{"salt", 1}}, "c.x", "", ""), Engine::ArgumentError);
}

TEST(SfcRequestTest, TheResponseIsCheckedWhenItArrives) {
  const auto answer = [](bool ok, const char* error) {
    const auto response = New<MapsResponse>();
    response->Ok = ok;
    response->ErrorUuid = error;
    return response;
  };
  const struct {
    Ptr<SfcResponse> Response;
    const char* Error;
  } CASES[] = {{answer(true, ""), ""},
               {answer(false, ""), "Response is invalid."},
               {answer(true, "e1"), "Response is invalid. <- Error returned from server\n Error UUid: e1"},
               {New<KeepAliveResponse>(), "Response type does not match."},
               {nullptr, "Response is null."}};
  for (const auto& [response, error] : CASES) {
    MapsRequest request;
    request.Initialize();
    request.OnResponseReceived(response);
    EXPECT_EQ(request.ErrorString(), error);
    EXPECT_EQ(request.Continue(), *error == 0);
    EXPECT_FALSE(request.IsRunning);
  }
  MapsRequest request;
  request.SetCancelled();
  EXPECT_FALSE(request.Continue());
  EXPECT_THROW(request.SetResponse(New<KeepAliveResponse>()), Engine::InvalidCast);
  EXPECT_EQ(request.CriticalLevel(), CriticalLevel::High);
}

}  // namespace
}  // namespace OrvexNet
