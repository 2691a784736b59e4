// Steps about those who play in a story: its actors, and the player himself.
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/presentation/assets/X3dModel.h"
#include "client/stories/StoryNode.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "client/world/entities/XMainPlayer.h"
#include "engine/base/Unicode.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

// Logs an unknown name and returns null, so each caller has to test the result before it uses the
// actor.
XStoryMan* FindMan(const std::string& name) {
    XStoryMan* man = XStoryManManager::SP().FindMan(name);
    if (!man)
        Helper::LogError("find storyman error , name = " + name);
    return man;
}

// Does something with each actor that it names.
class ActorsNode : public StoryNode {
public:
    using StoryNode::StoryNode;
    // Calls Act once for each name whose actor has a body. A derived class that overrides Start
    // must call this one, or neither the run nor the clips begin.
    void Start() override {
        StoryNode::Start();
        for (const std::string& name : names) {
            XStoryMan* man = FindMan(name);
            // An actor without an avatar or master model is passed over without a log line; an
            // unknown name has been logged by FindMan.
            if (X3dModel* body = man && man->Avatar() ? man->Avatar()->Master() : nullptr)
                Act(*body);
        }
    }

protected:
    virtual void Act(X3dModel& body) {}

    std::vector<std::string> names;
};

// --- They come and go ---

class StoryNodeModelCreate : public StoryNode {
public:
    using StoryNode::StoryNode;
    // The order of the arguments is the order of the fields in the story's text, so a new
    // parameter belongs at the end.
    void Read(const Fields& fields) override { ReadAll(fields, name, id, position, rotation, scale); }

    // It ends when his name stands over him: he is there then.
    void Start() override {
        StoryNode::Start();
        // Set here and not just in the member, so that a story that plays again gets the full time
        // again.
        m_patience = 5; // seconds, for a model that has to be fetched first
        std::unique_ptr<XStoryMan> made = XStoryMan::Create(static_cast<uint32_t>(id));
        // The plain pointer has to be taken before the move below, which leaves the unique_ptr
        // empty.
        m_man = made.get();
        // When the manager refuses the actor, the step ends here and nothing is set on him.
        if (!XStoryManManager::SP().AddMan(name, std::move(made)))
            return End();
        m_man->SetName(name);
        m_man->SetPosition(OnGround(position));
        m_man->SetDirection(rotation);
        if (scale != 0)
            m_man->SetScale(scale);
        // Set before Appear, so that a head which loads during that call is noticed too. Ending()
        // belongs to this run, so a head that loads after the step gave up changes nothing.
        m_man->OnObjectHeadLoadHook = [man = m_man, done = Ending()] {
            if (man && man->Head())
                done();
        };
        m_man->Appear();
    }

    // Gives up as soon as the body is missing or invalid, or when the time is used up: with frames
    // of 0.5 seconds, 5 falls to 0 in the tenth update.
    void Update() override {
        StoryNode::Update();
        m_patience -= static_cast<float>(Frame::RealDelta());
        const X3dModel* body = m_man && m_man->Avatar() ? m_man->Avatar()->Master() : nullptr;
        if (!body || !body->IsValid || m_patience <= 0)
            GiveUp("actor " + name + " has no model");
    }

private:
    std::string name;
    int id = 0;
    Vector3 position{0}, rotation{0};
    float scale = 0; // 0 is his own
    Ref<XStoryMan> m_man;
    float m_patience = 0;
};

class StoryNodeModelDestroy : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, names); }
    // Asks for the removal of each name in turn and ends in the same call, whatever the manager
    // finds.
    void Start() override {
        StoryNode::Start();
        for (const std::string& name : names)
            XStoryManManager::SP().RemoveMan(name);
        End();
    }

private:
    std::vector<std::string> names;
};

// --- They move ---

class StoryNodeModelMove : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, name, position, speed, anim); }

    // The walk itself ends the step through Ending(). Without an actor the step ends at once, and
    // FindMan has logged why.
    void Start() override {
        StoryNode::Start();
        EAnimName clip = Clip();
        m_man = FindMan(name);
        if (!m_man)
            return End();
        Vector3 target = OnGround(position);
        // If the walk can't begin, the actor is put on the target, so that later steps still find
        // him where the story expects him.
        if (!m_man->SegmentMoveTo(target, speed, Ending(), clip)) {
            m_man->ForceSetPosition(target, m_man->Direction(), false);
            return GiveUp(name + " can't walk");
        }
        // Run needs no trigger of its own here; any other clip is started once the walk has been
        // accepted.
        if (clip != EAnimName::Run)
            m_man->TriggerAnimation(clip, 1, false);
    }

    // Catches a walk that stops without its callback, or an actor who is removed on the way;
    // otherwise the story would wait for him forever.
    void Update() override {
        StoryNode::Update();
        if (!m_man || !m_man->IsMoving())
            GiveUp("the walk of " + name + " was cut short");
    }

private:
    // Compares without regard to case, so "RUN" and "run" both give Run. An empty or unknown word
    // also gives Run, the unknown one with an error line, so the actor walks in any case.
    EAnimName Clip() const {
        if (anim.empty())
            return EAnimName::Run;
        for (const auto& [word, number] : EnumOf<EAnimName>().Members()) {
            if (Lowered(word) == Lowered(anim))
                return static_cast<EAnimName>(number);
        }
        Helper::LogError("anim to EAnimName error : " + anim);
        return EAnimName::Run;
    }

    std::string name;
    Vector3 position{0};
    float speed = 1;
    std::string anim;
    Ref<XStoryMan> m_man;
};

class StoryNodeModelRotate : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, name, target); }
    // Turns him from where he stands now towards the target, so a move that should count has to be
    // finished before this step. It ends at once, with or without an actor.
    void Start() override {
        StoryNode::Start();
        if (XStoryMan* man = FindMan(name))
            man->SetDir(XUtil::GetRotation(man->Position(), target));
        End();
    }

private:
    std::string name;
    Vector3 target{0};
};

// --- They play a clip ---

class StoryNodeModelActionOnce : public ActorsNode {
public:
    using ActorsNode::ActorsNode;
    void Read(const Fields& fields) override { ReadAll(fields, names, anim, speed, keep); }
    void Start() override {
        ActorsNode::Start();
        // The time starts afresh with each run. It is independent of the clip's length and runs
        // even if no actor was found.
        m_left = keep;
    }
    // With keep at 2 and frames of 0.5 seconds the fourth update ends the step; with 0 or less the
    // first one does.
    void Update() override {
        ActorsNode::Update();
        m_left -= static_cast<float>(Frame::Delta());
        if (m_left <= 0)
            End();
    }

private:
    void Act(X3dModel& body) override { body.LuaPlayAnimation(anim, speed); }

    std::string anim;
    float speed = 1, keep = 1; // seconds
    float m_left = 0;
};

// Ends right after asking for the loop, so the next steps can run while the actors go on with it.
// StoryNodeModelActionStop is the step that stops it.
class StoryNodeModelActionLoop : public ActorsNode {
public:
    using ActorsNode::ActorsNode;
    void Read(const Fields& fields) override { ReadAll(fields, names, anim, speed); }
    void Start() override {
        ActorsNode::Start();
        End();
    }

private:
    void Act(X3dModel& body) override { body.PlayLoopAnimation(anim, speed); }

    std::string anim;
    float speed = 1;
};

class StoryNodeModelActionStop : public ActorsNode {
public:
    using ActorsNode::ActorsNode;
    void Read(const Fields& fields) override { ReadAll(fields, names); }
    void Start() override {
        ActorsNode::Start();
        End();
    }

private:
    void Act(X3dModel& body) override { body.StopLoopAnimation(); }
};

// --- They speak ---

class StoryNodeModelSpeaking : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, names, ids); }

    // Ends when all lines that were begun have closed. With two speakers the count goes from 1 to
    // 3, the call at the bottom makes it 2, and the two closings bring it to 0. If nobody can
    // speak, that call alone ends the step.
    void Start() override {
        StoryNode::Start();
        // Listens before the first line begins, because a line may close while Speaking still
        // runs.
        Hear(EEvent::StorySpeaking_Closed, [this] { OnStoryNodeEnd(); });
        m_SpeakCnt = 1; // a line that doesn't exist closes at once, before the others have begun
        for (size_t i = 0; i < names.size(); ++i) {
            XStoryMan* man = FindMan(names[i]);
            if (!man)
                continue;
            if (i >= ids.size() || !man->Head()) {
                Helper::LogError(names[i] + " has nothing to say in a story");
                continue;
            }
            // Counted before Speaking, so that a closing during the call finds its line already
            // included.
            ++m_SpeakCnt;
            man->Speaking(ids[i]);
        }
        OnStoryNodeEnd();
    }

private:
    // Each closing event takes one off, whichever actor it came from, as the event's arguments are
    // not looked at.
    void OnStoryNodeEnd() {
        if (--m_SpeakCnt <= 0)
            End();
    }

    std::vector<std::string> names;
    std::vector<int> ids; // of the table of dialogs, one for each
    int m_SpeakCnt = 0;
};

// --- The player ---

class StoryNodeRoleMove : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, position); }
    void Start() override {
        StoryNode::Start();
        XMainPlayer* player = XMainPlayer::Get();
        // Both callbacks must be made after StoryNode::Start, since they are tied to the run that
        // it creates. The first is for arrival, the second for a walk that is broken off.
        Callback<void()> done = Ending(), brokenOff = GivingUp("the player's walk was cut short");
        // GivingUp is used instead of GiveUp because it does nothing if one of the callbacks has
        // already ended the step during the call.
        if (!player || !player->AutoMoveToPosCallBack(OnGround(position), done, brokenOff))
            GivingUp("the player can't walk there")();
    }

private:
    Vector3 position{0};
};

// Takes no parameters and ends at once with an error line, so a story that contains it goes on.
class StoryNodeRoleAnim : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Start() override {
        StoryNode::Start();
        GiveUp("the player has no clips in stories");
    }
};

class StoryNodeRoleRotateTo : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, targetPos); }
    // Without a player nothing is turned and nothing logged, but the step still ends.
    void Start() override {
        StoryNode::Start();
        if (XMainPlayer* player = XMainPlayer::Get())
            player->SetDir(XUtil::GetRotation(player->Position(), targetPos));
        End();
    }

private:
    Vector3 targetPos{0};
};

// Constructing these objects enters each class in the table of makers before any story is read. A
// class without such a line is reported as an error by CreateStoryNode.
const StoryKind<StoryNodeModelCreate> g_create(StoryType::ST_Model_Create);
const StoryKind<StoryNodeModelDestroy> g_destroy(StoryType::ST_Model_Destroy);
const StoryKind<StoryNodeModelMove> g_move(StoryType::ST_Model_Move);
const StoryKind<StoryNodeModelRotate> g_rotate(StoryType::ST_Model_Rotate);
const StoryKind<StoryNodeModelActionOnce> g_actionOnce(StoryType::ST_Model_ActionOnce);
const StoryKind<StoryNodeModelActionLoop> g_actionLoop(StoryType::ST_Model_ActionLoop);
const StoryKind<StoryNodeModelActionStop> g_actionStop(StoryType::ST_Model_ActionStop);
const StoryKind<StoryNodeModelSpeaking> g_speaking(StoryType::ST_Model_Speaking);
const StoryKind<StoryNodeRoleMove> g_roleMove(StoryType::ST_Role_Move);
const StoryKind<StoryNodeRoleAnim> g_roleAnim(StoryType::ST_Role_Anim);
// Story data names a step by its enum member, so this spelling can't change without the data.
const StoryKind<StoryNodeRoleRotateTo> g_roleRotate(StoryType::ST_Role_RoateTo);

} // namespace

} // namespace client
