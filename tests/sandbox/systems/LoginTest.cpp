// Accounts and characters, seen from the other end of the line.
#include <gmock/gmock.h>

#include "client/protocol/layout/MessageJson.h"
#include "engine/data/Json.h"
#include "protocol/Logic.h"
#include "protocol/Login.h"
#include "protocol/MountsSystem.h"
#include "sandbox/server/Command.h"
#include "sandbox/systems/login/Accounts.h"
#include "sandbox/systems/Session.h"
#include "tests/sandbox/systems/Caller.h"
#include "tests/support/CleanWorld.h"
#include "tests/support/PackedGame.h"

namespace sandbox {

namespace {

using engine::Json;

// Keeps the latest message of each kind.
class Phone : public Caller {
public:
    using Caller::Caller;
    std::map<std::string, Json> heard;

private:
    // Turns the raw fields into JSON by way of the layout that has the same two numbers; 'S' picks
    // the messages the server sends.
    void Hear(uint8_t system, uint8_t type, std::span<const uint8_t> fields) override {
        const client::MessageLayout* message = client::MessageLayout::Find('S', system, type);
        std::string text = client::FieldsToText(*message, fields, client::Secrets::Show);
        heard[std::string(message->name)] = *engine::ReadJson(text);
    }
};

// Drives a server and its phones by hand: nothing moves unless Until or Wait steps the clock, the
// server and then the phones. Requests go out through Ask, which waits for an answer by its name.
// SignIn comes before Enter on a phone, because Enter takes the account's number from the list
// that SignIn brought.
class LoginTest : public testing::Test {
protected:
    LoginTest() {
        engine::UsePackedGame();
        server->Open();
    }

    // The vector holds pointers, so a reference given out stays good when further phones are
    // added.
    Phone& TakePhone() { return *phones.emplace_back(std::make_unique<Phone>(*server)); }
    // The answer, none when it doesn't come.
    template <class Message>
    Json Ask(Phone& phone, const Message& message, const std::string& answer) {
        // Without this an answer to an earlier request would end the waiting at once.
        phone.heard.erase(answer);
        phone.Send(message);
        return Hears(phone, answer);
    }
    Json Hears(Phone& phone, const std::string& message) {
        Until([&] { return phone.heard.contains(message); });
        // When nothing came in time, the lookup adds a null entry and returns it. From then on the
        // name counts as heard, so waiting for it again needs an erase first, as in Ask.
        return phone.heard[message];
    }
    Json SignIn(Phone& phone, const std::string& account, int home = 1) {
        return Ask(phone, client::CLoginCheckPassword{.accountName = account, .rawSrvId = home}, "SLoginRetActors");
    }
    static std::optional<int> ErrorOf(const Json& answer) { return answer["errorCode"].To<int>(); }
    // Leaves the server's verdict in error, 0 for a character that was made. The phone must have
    // signed in, or the refusal comes as another message than the one awaited here.
    uint32_t Create(Phone& phone, const std::string& name, uint8_t vocation = 1) {
        Json made =
            Ask(phone, client::CLoginCreateActor{.actorName = name, .vocation = vocation}, "SLoginRetCreateActor");
        error = *ErrorOf(made);
        return *made["actorId"].To<uint32_t>();
    }
    // Gives the key.
    uint64_t Enter(Phone& phone, uint32_t character) {
        // Comes from the last SignIn on this phone. The key is spelled as the message spells it.
        auto account = phone.heard["SLoginRetActors"]["accoundId"].To<uint32_t>();
        Json key = Ask(phone, client::CLogicLogin{.accountID = *account, .actorid = character}, "SLoginLoginRetKey");
        Hears(phone, "SLogicEnterScene");
        return key["loginKey"].To<uint64_t>().value_or(0);
    }
    // 0 when the character is given back, 1 when its session is gone, 2 for a wrong key, -1 when
    // no answer came.
    int Reconnect(Phone& phone, uint32_t character, uint64_t key) {
        Json answer = Ask(phone, client::CLogincReconnect{.nActorID = character, .nPassWord = key}, "SLoginsReconnect");
        return answer["nRet"].To<int>().value_or(-1);
    }

    // Tests the condition before each step and once more at the end, so what the last step brought
    // still counts. The seconds are those of the engine's clock, which is moved here.
    bool Until(const std::function<bool()>& condition, double seconds = 5) {
        for (double time = 0; time < seconds && !condition(); time += World::stepSeconds) {
            engine::Clock::Step(World::stepSeconds);
            server->Step();
            for (const auto& phone : phones)
                phone->Receive();
        }
        return condition();
    }
    void Wait(double seconds) {
        Until([] { return false; }, seconds);
    }

    client::CleanWorld world;
    // Declared before phones, which are therefore destroyed first; they were made with this
    // server. A test that replaces it clears them beforehand for the same reason.
    std::unique_ptr<GameServer> server = std::make_unique<GameServer>();
    std::vector<std::unique_ptr<Phone>> phones;
    int error = 0; // of the latest creation
};

TEST_F(LoginTest, CharactersBelongToAnAccountAndAServerAndOutlastARestart) {
    Phone* phone = &TakePhone();
    EXPECT_TRUE(SignIn(*phone, "ada")["actorList"].Items().empty());
    Create(*phone, "Aldric");
    uint32_t mage = Create(*phone, "Ada", 2);
    Create(*phone, "Finn", 3);
    Create(*phone, "Gwen", 1);
    EXPECT_EQ(error, 3) << "there are three places";
    // Entering makes her the last one played, which the list must still tell after the restart:
    // index 1, the second of three.
    Enter(*phone, mage);
    EXPECT_TRUE(SignIn(*phone, "ada", 2)["actorList"].Items().empty()) << "on another server";
    EXPECT_TRUE(SignIn(*phone, "bram")["actorList"].Items().empty());

    std::string saved = server->state.Save();
    phones.clear();
    server = std::make_unique<GameServer>();
    server->Open();
    ASSERT_TRUE(server->Load(saved));
    phone = &TakePhone();
    Json list = SignIn(*phone, "ada");
    ASSERT_EQ(list["actorList"].Items().size(), 3u);
    EXPECT_EQ(list["lastActorIndex"].To<int>(), 1);
    const Json& ada = list["actorList"].Items()[1];
    EXPECT_EQ(ada["actorid"].To<uint32_t>(), mage);
    EXPECT_EQ(ada["actorName"].ToText(), "Ada");
    EXPECT_EQ(ada["job"].To<int>(), 2);
    EXPECT_EQ(ada["modelid"].To<int>(), 61002);
    const auto& accounts = server->Part<Accounts>();
    // Ada also looked in on server 2, and bram signed in on 1, but a server counts only when a
    // character was made there.
    EXPECT_THAT(accounts.Of(*accounts.Find("ada")).Servers(), testing::ElementsAre(1));
    EXPECT_THAT(accounts.Of(*accounts.Find("bram")).Servers(), testing::IsEmpty());

    Json deleted = Ask(*phone, client::CLoginDelActor{.actorid = mage}, "SLoginDelActor");
    EXPECT_EQ(ErrorOf(deleted), 0);
    EXPECT_EQ(SignIn(*phone, "ada")["actorList"].Items().size(), 2u);
    EXPECT_NE(Create(*phone, "Ada"), mage) << "numbers are never given again";
    EXPECT_EQ(error, 0) << "the name is free";
}

TEST_F(LoginTest, NamesAreCheckedAndDrawn) {
    Phone& phone = TakePhone();
    SignIn(phone, "ada");
    Create(phone, "Zoë");
    struct Case {
        std::string name;
        uint8_t vocation;
        int error;
    };
    // ZOë gives 1, since it differs from the existing Zoë only in case. Empty, blank, bracketed
    // and twelve characters long give 2, while eleven pass. Vocations run from 1 to 3, so 0 and 4
    // give 5.
    for (const Case& one :
         {Case{"ZOë", 1, 1}, Case{"", 1, 2}, Case{"   ", 1, 2}, Case{"[ff0000]", 1, 2}, Case{"twelve chars", 1, 2},
          Case{"Ada", 0, 5}, Case{"Ada", 4, 5}, Case{"elevenunits", 1, 0}}) {
        Create(phone, one.name, one.vocation);
        EXPECT_EQ(error, one.error) << one.name;
    }
    std::set<std::string> women, men;
    for (int i = 0; i < 30; ++i) {
        women.insert(Ask(phone, client::CLoginRandName{.sex = 1}, "SLoginRetRandName")["name"].ToText());
        men.insert(Ask(phone, client::CLoginRandName{.sex = 0}, "SLoginRetRandName")["name"].ToText());
    }
    EXPECT_GT(women.size(), 15u);
    for (const std::string& name : women)
        EXPECT_FALSE(men.contains(name)) << name;
    // Zoë and elevenunits hold two of the three places, so this drawn name gets the last one.
    Create(phone, *women.begin(), 2);
    EXPECT_EQ(error, 0);
}

TEST_F(LoginTest, NobodyGetsInUnchecked) {
    Phone& ada = TakePhone();
    // The comma makes the sign-in happen before the creation and keeps only the number of the
    // latter.
    uint32_t hers = (SignIn(ada, "ada"), Create(ada, "Ada", 2));

    Phone& bram = TakePhone();
    // For requests that are turned down with SLoginLoginError. A deletion answers with a message
    // of its own, so it doesn't go through here.
    auto refusal = [&](const auto& message) { return ErrorOf(Ask(bram, message, "SLoginLoginError")); };
    EXPECT_EQ(refusal(client::CLogicLogin{.actorid = hers}), 0) << "before he signed in";
    EXPECT_EQ(refusal(client::CLoginCreateActor{.actorName = "Bram", .vocation = 1}), 0);
    SignIn(bram, "bram");
    EXPECT_EQ(refusal(client::CLogicLogin{.actorid = hers}), 0);
    EXPECT_EQ(ErrorOf(Ask(bram, client::CLoginDelActor{.actorid = hers}, "SLoginDelActor")), 5);

    client::CLoginCheckPassword request{.accountName = "bram", .password = "guess"};
    server->loginPassword = "sesame";
    EXPECT_EQ(refusal(request), 2);
    request.password = "sesame";
    EXPECT_FALSE(Ask(bram, request, "SLoginRetActors").IsNull());
    // A number makes the server turn the login down with it, even with the right password. With
    // unanswered it says nothing, so Ask gives null when its time is up, and open lets him in
    // again.
    EXPECT_EQ(RunCommand(*server, "logins 4"), "");
    EXPECT_EQ(refusal(request), 4);
    EXPECT_EQ(RunCommand(*server, "logins unanswered"), "");
    EXPECT_TRUE(Ask(bram, request, "SLoginRetActors").IsNull());
    EXPECT_EQ(RunCommand(*server, "logins open"), "");
    EXPECT_FALSE(Ask(bram, request, "SLoginRetActors").IsNull());
}

TEST_F(LoginTest, ABrokenLineComesBackForAWhile) {
    Phone& first = TakePhone();
    SignIn(first, "ada");
    uint32_t ada = Create(first, "Ada", 2);
    uint64_t key = Enter(first, ada);
    server->CutAll();
    // This must stay below Sessions::patience, or there would be no session left to come back to.
    Wait(60);

    Phone& second = TakePhone();
    EXPECT_EQ(Reconnect(second, ada, key + 1), 2);
    EXPECT_TRUE(second.heard.count("SLogicEnterScene") == 0);
    EXPECT_EQ(Reconnect(second, ada, key), 0);
    EXPECT_EQ(Hears(second, "SLogicEnterScene")["sceneId"].To<int>(), World::firstPlace);
    Wait(1);
    EXPECT_TRUE(second.heard.contains("SLogicAvatarProps"));
    EXPECT_FALSE(second.heard.contains("SLogicSelfCreate")) << "his client still has him";

    server->CutAll();
    Wait(Sessions::patience + 1);
    EXPECT_TRUE(server->Part<Sessions>().All().empty());
    EXPECT_EQ(Reconnect(TakePhone(), ada, key), 1);
}

TEST_F(LoginTest, WhoRidesHasTheSkillsOfThatMountWhenHisLineIsBack) {
    Phone& first = TakePhone();
    SignIn(first, "ada");
    uint32_t ada = Create(first, "Ada");
    uint64_t key = Enter(first, ada);
    EXPECT_EQ(RunCommand(*server, "mount 1"), "");
    Json skills = Ask(first, client::CMountsSystemcGetMountState{}, "SSkillBatchActiveSkills");
    EXPECT_EQ(skills["isActive"].To<int>(), 1);
    EXPECT_EQ(RunCommand(*server, "mount 1001"), ""); // comes when he calls the next time

    server->CutAll();
    Phone& second = TakePhone();
    EXPECT_EQ(Reconnect(second, ada, key), 0);
    // The skills are still those of mount 1, as no call has followed the second mount command.
    EXPECT_EQ(Hears(second, "SSkillBatchActiveSkills"), skills);
}

TEST_F(LoginTest, AnAccountPlaysOnOneDeviceUntilItIsKicked) {
    Phone& old = TakePhone();
    SignIn(old, "ada");
    uint32_t ada = Create(old, "Ada Fox", 2);
    uint32_t finn = Create(old, "Finn", 3);
    Enter(old, ada);
    Phone& latest = TakePhone();
    SignIn(latest, "ada");
    EXPECT_EQ(Hears(old, "SLogicConnectKick")["reason"].To<int>(), 1);
    Enter(latest, finn);
    EXPECT_EQ(server->Part<Sessions>().All().size(), 1u);

    EXPECT_EQ(RunCommand(*server, "kick Finn"), "");
    EXPECT_FALSE(Hears(latest, "SLogicConnectKick").IsNull());
    EXPECT_TRUE(server->Part<Sessions>().All().empty());
    EXPECT_NE(RunCommand(*server, "kick Finn"), "");
    // Forgets the first kick, or the wait below would be over before the second one arrives.
    latest.heard.clear();
    SignIn(latest, "ada");
    // By account name, because she hasn't entered with a character yet.
    EXPECT_EQ(RunCommand(*server, "kick ada"), "");
    EXPECT_FALSE(Hears(latest, "SLogicConnectKick").IsNull()) << "also while he chooses";
}

} // namespace

} // namespace sandbox
