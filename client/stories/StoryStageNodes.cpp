// Steps about the stage: windows, camera, effects, and time.
#include "client/core/Helper.h"
#include "client/core/XEventManager.h"
#include "client/stories/StoryItemManager.h"
#include "client/stories/StoryNode.h"
#include "client/ui/XUIManager.h"
#include "client/ui/XWeUIRoot.h"
#include "client/world/entities/actors/XStoryManManager.h"
#include "client/world/scene/CameraControl.h"
#include "engine/objects/Frame.h"

namespace client {

namespace {

// --- Windows ---

class StoryNodeUIClose : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Start() override {
        StoryNode::Start();
        // Without a root there is no panel to hide, and the step still ends, so the story isn't
        // held up.
        if (XWeUIRoot* root = XWeUIRoot::Current())
            root->HideSquarePanel();
        End();
    }
};

class StoryNodeUIOpen : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Start() override {
        StoryNode::Start();
        if (XWeUIRoot* root = XWeUIRoot::Current())
            root->ShowSquarePanel();
        End();
    }
};

// Waits for a window, which may never come, or be hidden without a word.
class WindowNode : public StoryNode {
public:
    using StoryNode::StoryNode;
    // Runs while the step waits for its ending. A missing control and one whose IsLogicShow is off
    // count the same: the step gives up, as no closing could be expected from either.
    void Update() override {
        StoryNode::Update();
        const XUICtrlBase* window = XUIManager::SP().GetUIControl(m_panel);
        if (!window || !window->IsLogicShow)
            GiveUp("window " + std::to_string(m_panel) + " is gone");
    }

protected:
    int m_panel = 0;
};

class StoryNodeDialogOpen : public WindowNode {
public:
    // The panel is set in the body because m_panel belongs to the base class, and an initializer
    // list can't reach it there.
    explicit StoryNodeDialogOpen(int index) : WindowNode(index) { m_panel = EUIPanel::eStoryUI; }
    void Read(const Fields& fields) override { ReadAll(fields, dialogID); }
    void Start() override {
        StoryNode::Start();
        // Listens before it asks for the window, so that a close sent while UI_Show is still being
        // handled isn't missed.
        Hear(EEvent::StoryUI_Closed, Ending());
        SendEvent(EEvent::UI_Show, m_panel, dialogID);
    }

private:
    int dialogID = 1;
};

class StoryNodeFadeBlack : public WindowNode {
public:
    explicit StoryNodeFadeBlack(int index) : WindowNode(index) { m_panel = EUIPanel::eFadeBlack; }
    void Read(const Fields& fields) override { ReadAll(fields, during); }
    void Start() override {
        StoryNode::Start();
        // A length of 0 or less, which is also the default, becomes 1; 0.5 stays 0.5. The event
        // carries the ending along, so Start doesn't call End itself, and WindowNode::Update
        // covers the case that the window goes away first.
        SendEvent(EEvent::FadeEvent, during > 0 ? during : 1.0f, Ending());
    }

private:
    float during = 0;
};

// --- Camera ---

class StoryNodeCameraMove : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, position, rotation, moveTime, rotateTime); }
    void Start() override {
        StoryNode::Start();
        // The step has no clock of its own. It hands its ending to the camera and stays open until
        // that is called.
        CameraControl::CameraDamp(position, rotation, moveTime, rotateTime, Ending());
    }

private:
    Vector3 position{0}, rotation{0};
    float moveTime = 0, rotateTime = 0;
};

class StoryNodeCameraNormal : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Start() override {
        StoryNode::Start();
        // Nothing is handed over to wait for, so the next step doesn't depend on how long the
        // camera takes.
        CameraControl::NormalCamera();
        End();
    }
};

class StoryNodeCameraShake : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Start() override {
        StoryNode::Start();
        // The shake reads no fields, so it has the same strength and length in every story. Both
        // vectors have 0 for z, which keeps that axis out of it.
        constexpr float seconds = 1.5f, distance = 0.1f, speed = 30, decay = 0.2f;
        CameraControl::Shake(seconds, Vector3(1, 1, 0), Vector3(1, 1, 0), distance, speed, decay, true, Ending());
    }
};

// --- Time ---

// The parameter stays as it is, for the next time that the story plays.
class TimedNode : public StoryNode {
public:
    using StoryNode::StoryNode;
    // Counts down by the length of each frame, so the step ends on the first frame that reaches 0
    // and may run over by part of one. With 0.05 left and frames of 0.02 it goes 0.03, 0.01, -0.01
    // and ends on the third. A subclass must set m_left in Start, because the countdown uses it
    // up.
    void Update() override {
        StoryNode::Update();
        m_left -= static_cast<float>(Frame::Delta());
        if (m_left <= 0)
            End();
    }

protected:
    float m_left = 0;
};

class StoryNodeSleep : public TimedNode {
public:
    using TimedNode::TimedNode;
    void Read(const Fields& fields) override { ReadAll(fields, time); }
    void Start() override {
        StoryNode::Start();
        // A time of 0 or less doesn't end the step here but in its first Update.
        m_left = time;
    }

private:
    float time = 0;
};

// --- Effects ---

// Where an effect goes once it is there, which may be when the next step runs already.
struct EffectPlace {
    bool attach = false;
    std::string attachName; // of an actor
    Vector3 attachOffset{0}, position{0}, rotation{0};

    // Either the attachment or the position counts, never both: attachOffset is used with a body,
    // position without one. When the actor or its main object isn't found, the effect is left as
    // it is, without a direction too.
    void Put(X3dEffect& effect) const {
        if (attach) {
            const XStoryMan* man = attachName.empty() ? nullptr : XStoryManManager::SP().FindMan(attachName);
            SceneObject* body = man ? man->GetSkeleton(ESkeleton::eMainObject) : nullptr;
            if (!body)
                return;
            effect.AttachObject(body, attachOffset);
        } else {
            effect.SetPosition(position);
        }
        effect.SetDirection(rotation);
    }
};

// Starts an effect and lets the story go on after `keep`, whether or not the effect has loaded by
// then. The countdown and the loading know nothing of each other.
class StoryNodeFxOnce : public TimedNode {
public:
    using TimedNode::TimedNode;
    void Read(const Fields& fields) override {
        ReadAll(fields, fxName, fxID, autoDestory, m_place.attach, m_place.attachName, m_place.attachOffset,
                m_place.position, m_place.rotation, keep);
    }
    void Start() override {
        StoryNode::Start();
        m_left = keep;
        if (fxID <= 0)
            return GiveUp("there is no effect " + std::to_string(fxID));
        constexpr int waiting = 2;
        // The handler below may run after this step is over, so it captures this copy by value and
        // not the node. The copy also lets the position be put on the ground while m_place keeps
        // what was read.
        EffectPlace place = m_place;
        place.position = OnGround(place.position);
        auto* effect = new X3dEffect(static_cast<uint32_t>(fxID), autoDestory, waiting);
        // An effect that is loaded already is placed at once; for any other the handler does it
        // later. Both ways use the same Put, so the result doesn't depend on when the loading
        // ends.
        if (effect->LoadDone)
            place.Put(*effect);
        else
            effect->EffectDoneEvent.Add([place](X3dEffect* loaded) {
                if (loaded)
                    place.Put(*loaded);
            });
        // The step keeps no pointer to the effect. fxName is handed over just for an effect with
        // autoDestory off, and it is the name by which StoryNodeFxDestroy looks for it.
        StoryItemManager::SP().AddStoryEffect(autoDestory ? "" : fxName, effect);
    }

private:
    std::string fxName;
    int fxID = 0;
    bool autoDestory = false;
    EffectPlace m_place;
    float keep = 1;
};

class StoryNodeFxDestroy : public StoryNode {
public:
    using StoryNode::StoryNode;
    void Read(const Fields& fields) override { ReadAll(fields, names); }
    void Start() override {
        StoryNode::Start();
        // A name that isn't found is logged and passed over, so the other effects are still
        // destroyed and the step ends in any case.
        for (const std::string& name : names) {
            if (X3dEffect* effect = StoryItemManager::SP().FindStoryEffect(name))
                effect->OnEffectDestroy();
            else
                Helper::LogError("find storyman error , name = " + name);
        }
        End();
    }

private:
    std::vector<std::string> names;
};

// Each constant ties a step type to the class that plays it. They do their work by being
// constructed during static initialization, and a new step class needs such a line as well.
const StoryKind<StoryNodeUIClose> g_uiClose(StoryType::ST_UI_Close);
const StoryKind<StoryNodeUIOpen> g_uiOpen(StoryType::ST_UI_Open);
const StoryKind<StoryNodeDialogOpen> g_dialogOpen(StoryType::ST_Dialog_Open);
const StoryKind<StoryNodeFadeBlack> g_fadeBlack(StoryType::ST_FadeBlack);
const StoryKind<StoryNodeCameraMove> g_cameraMove(StoryType::ST_Camera_Move);
const StoryKind<StoryNodeCameraNormal> g_cameraNormal(StoryType::ST_Camera_Normal);
const StoryKind<StoryNodeCameraShake> g_cameraShake(StoryType::ST_Camera_Shake);
const StoryKind<StoryNodeSleep> g_sleep(StoryType::ST_Sleep);
const StoryKind<StoryNodeFxOnce> g_fxOnce(StoryType::ST_Fx_Once);
const StoryKind<StoryNodeFxDestroy> g_fxDestroy(StoryType::ST_Fx_Destroy);

} // namespace

} // namespace client
