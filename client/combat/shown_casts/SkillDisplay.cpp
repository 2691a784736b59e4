// What a cast shows beside its clip, as the skill's row of the table tells it: effects on the caster, a missile or a
// blast, a sound. The game's tables also ask for shakes of the camera, but it stands still.
#include <map>
#include <optional>

#include "client/presentation/assets/X3dModel.h"
#include "client/presentation/audio/XAudioManager.h"
#include "client/presentation/effects/X3dEffect.h"
#include "client/toolbox/XUtil.h"
#include "client/world/entities/Makers.h"
#include "client/world/entities/XCharacter.h"

namespace client {

namespace {

enum UseWay { LongBullet = 2, LongDirect = 3, TargetBomb = 4, LongBullet_Ex = 5 };

constexpr int blastAtTarget = 4; // of EffectsType
constexpr int waitingOnCaster = 10, waitingElsewhere = 16;

// Something that comes once in each cast, some time after its start.
class Step {
public:
    Step(XSkill& skill, float delay) : m_skill(skill), m_delay(delay) {}
    virtual ~Step() = default;

    void Start(double now) {
        m_due = now + m_delay;
        if (BeginsAnew())
            m_isShown = false;
    }
    // False when nothing is left to do before the next cast.
    bool Breathe(double now, bool mayBegin) {
        if (m_isShown) {
            if (IsOver(now))
                End();
        } else if (m_due && now >= *m_due) {
            m_isShown = mayBegin && Begin(now);
            if (!m_isShown && m_skill.IsEnd(now))
                m_due.reset(); // until then it may have been waiting for a body
        }
        return m_isShown || m_due;
    }
    void End() {
        m_due.reset();
        if (std::exchange(m_isShown, false))
            Finish();
    }

protected:
    virtual bool Begin(double now) = 0; // false when it can't yet
    virtual bool IsOver(double now) const { return m_skill.IsEnd(now); }
    virtual void Finish() = 0;
    // Whether a cast shows it again though that of the one before isn't over; else it goes on for both.
    virtual bool BeginsAnew() { return false; }

    XCharacter& Caster() const { return *m_skill.Attacker; }
    const XSkillDefine& Row() const { return *m_skill.SkillDef(); }

    XSkill& m_skill;

private:
    float m_delay;
    std::optional<double> m_due;
    bool m_isShown = false;
};

class EffectStep : public Step {
public:
    using Step::Step;
    ~EffectStep() override { EndEffect(); }

protected:
    void Finish() override { EndEffect(); }
    void EndEffect() {
        if (Ref<X3dEffect> effect = std::exchange(m_effect, nullptr))
            effect->OnEffectDestroy();
    }

    Ref<X3dEffect> m_effect;
};

// On the caster, one of the row's list.
class CasterEffect final : public EffectStep {
public:
    CasterEffect(XSkill& skill, size_t index)
        : EffectStep(skill, skill.SkillDef()->AttackEffectDelay()[index]), m_index(index) {}

private:
    SceneObject* Anchor() const {
        if (!m_skill.IsMountSkill())
            return Caster().GetSkeleton(static_cast<ESkeleton>(Row().AttackEffectBind()[m_index]));
        X3dModel* mount = Caster().Avatar() ? Caster().Avatar()->MountModel() : nullptr;
        return mount ? mount->SelfObject.Get() : nullptr;
    }
    bool Begin(double now) override {
        SceneObject* anchor = Anchor();
        if (!anchor)
            return false;
        m_effect = new X3dEffect(Row().AttackEffectID()[m_index], true, waitingOnCaster);
        m_effect->SetEffectType(XEffectType::XEffectForSkill);
        if (Row().IsFollowBone()[m_index])
            m_effect->SetParent(anchor);
        m_effect->SetPosition(anchor->Position());
        m_effect->SetDirection(Caster().Direction());
        float life = Row().AttackEffectLife()[m_index];
        float speed = m_index < Row().AttackEffectSpeed().size() ? Row().AttackEffectSpeed()[m_index] : 1;
        m_end.reset();
        if (life > 0)
            m_end = now + life / (speed > 0 ? speed : 1);
        return true;
    }
    bool IsOver(double now) const override { return m_end ? now >= *m_end : Step::IsOver(now); }

    size_t m_index;
    std::optional<double> m_end; // else it lasts as long as the cast
};

// Flies to its end by itself, also when the cast is over. Only a cast that is cut short takes it along.
class Missile final : public EffectStep {
public:
    explicit Missile(XSkill& skill) : EffectStep(skill, skill.SkillDef()->TranslateDelay()) {}

private:
    bool Begin(double) override {
        SceneObject* source = Caster().GetSkeleton(static_cast<ESkeleton>(Row().BulletSrcBind()));
        XCharacter* aim = Row().UseWay() == LongBullet ? m_skill.MainTarget.Get() : nullptr;
        SceneObject* target = aim ? aim->GetSkeleton(static_cast<ESkeleton>(Row().BulletTgtBind())) : nullptr;
        if (!source || (aim && !target))
            return false;
        m_effect = Launch(*source);
        if (Row().UseWay() == LongBullet_Ex) {
            constexpr float height = 1.5f, speed = 5, stays = 0.2f;
            m_effect->FlyFromTo(source->Position(), m_skill.TargetPos + Vector3(0, height, 0), speed, 0, stays);
        } else if (target) {
            m_effect->FlyFromTo(source, target, Row().BulletVelocity(), 0);
        } else {
            float heading = glm::radians(Caster().Direction().y);
            Vector3 way = Vector3(std::sin(heading), 0, std::cos(heading)) * m_skill.AttackDistance();
            m_effect->FlyFromTo(source->Position(), source->Position() + way, Row().BulletVelocity(), 0, 0);
        }
        return true;
    }
    X3dEffect* Launch(const SceneObject& source) const {
        auto grow = [size = Row().BulletRate()](X3dEffect* effect) {
            if (effect && size > 0)
                XUtil::ParticleScaler(*effect->SelfObject, size, 1);
        };
        auto id = static_cast<uint32_t>(Row().BulletID());
        bool isThrown = Row().UseWay() == LongBullet_Ex; // always as large, and nothing waits for the next
        auto* effect =
            isThrown ? new X3dEffect(id, false, 0) : new X3dEffect(id, true, waitingElsewhere, std::move(grow));
        effect->SetPosition(source.Position());
        effect->SetDirection(Caster().Direction());
        return effect;
    }
    bool IsOver(double) const override { return !m_effect; }
    bool BeginsAnew() override {
        m_effect = nullptr;
        return true;
    }
};

// Where the cast is aimed, one of the row's second list.
class Blast final : public EffectStep {
public:
    Blast(XSkill& skill, size_t index) : EffectStep(skill, skill.SkillDef()->EffectsDelay()[index]), m_index(index) {}

private:
    bool Begin(double) override {
        m_effect = new X3dEffect(Row().EffectsID()[m_index], true, waitingElsewhere);
        m_effect->SetEffectType(XEffectType::XEffectForSkill);
        m_effect->SetPosition(m_skill.TargetPos);
        return true;
    }
    bool BeginsAnew() override {
        EndEffect();
        return true;
    }

    size_t m_index;
};

// By their numbers, since skills share sounds: the cast that has begun one last also ends it.
std::map<uint32_t, const Step*> g_begunBy;

// Only that of the player's own casts is heard.
class Sound final : public Step {
public:
    explicit Sound(XSkill& skill) : Step(skill, skill.SkillDef()->MusicDelay()) {}

private:
    bool Begin(double) override {
        if (!Caster().IsMainPlayer())
            return false;
        XAudioManager::SP().PlayAudio(Row().Music());
        g_begunBy[Row().Music()] = this;
        return true;
    }
    bool IsOver(double now) const override { return m_skill.IsVoiceEnd(now); }
    void Finish() override {
        if (g_begunBy[Row().Music()] == this)
            XAudioManager::SP().CancelPlay(Row().Music());
    }
};

class SkillDisplay final : public ISkillDisplay {
public:
    explicit SkillDisplay(XSkill& skill) {
        const XSkillDefine& row = *skill.SkillDef();
        for (size_t i = 0; i < row.AttackEffectDelay().size(); ++i) {
            if (row.AttackEffectID()[i])
                m_steps.push_back(std::make_unique<CasterEffect>(skill, i));
        }
        bool isMissile = row.UseWay() == LongBullet || row.UseWay() == LongDirect || row.UseWay() == LongBullet_Ex;
        if (isMissile && row.BulletID() > 0)
            m_steps.push_back(std::make_unique<Missile>(skill));
        for (size_t i = 0; row.UseWay() == TargetBomb && i < row.EffectsID().size(); ++i) {
            if (row.EffectsType()[i] == blastAtTarget && row.EffectsID()[i])
                m_steps.push_back(std::make_unique<Blast>(skill, i));
        }
        if (row.Music())
            m_steps.push_back(std::make_unique<Sound>(skill));
    }

    void Start(double now) override {
        for (const std::unique_ptr<Step>& step : m_steps)
            step->Start(now);
    }
    bool Breathe(double now, bool mayBegin) override {
        bool isLeft = false;
        for (const std::unique_ptr<Step>& step : m_steps)
            isLeft |= step->Breathe(now, mayBegin);
        return isLeft;
    }
    void End() override {
        for (const std::unique_ptr<Step>& step : m_steps)
            step->End();
    }

private:
    std::vector<std::unique_ptr<Step>> m_steps;
};

const Answers g_newSkillDisplay(ask::newSkillDisplay, [](XSkill& skill) -> std::unique_ptr<ISkillDisplay> {
    return std::make_unique<SkillDisplay>(skill);
});

} // namespace

} // namespace client
