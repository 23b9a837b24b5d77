/*
 * Gathers the engine headers that game code leans on, makes the engine's names visible inside
 * namespace game, and then declares further types of both namespaces without defining them. Such a
 * declaration is enough to name a type in a pointer, a reference or a function's signature. A
 * source that calls a member, derives from the type or needs its size has to include the type's
 * own header as well, as AmbientTrigger.cpp does for SoundHandler.
 */
#pragma once

#include "Precompiled.h"
#include "engine/animation/Animator.h"
#include "engine/animation/Sequence.h"
#include "engine/animation/Tween.h"
#include "engine/animation/particles/ParticleSystem.h"
#include "engine/assets/Asset.h"
#include "engine/assets/Assets.h"
#include "engine/container/Container.h"
#include "engine/container/Injection.h"
#include "engine/container/InstallerComponent.h"
#include "engine/data/Reflect.h"
#include "engine/data/TypeRegistry.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/Sprite.h"
#include "engine/events/Event.h"
#include "engine/events/EventHolder.h"
#include "engine/interface/CanvasGroup.h"
#include "engine/interface/RectTransform.h"
#include "engine/interface/graphics/Image.h"
#include "engine/interface/text/Label.h"
#include "engine/log/Log.h"
#include "engine/math/Format.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/physics/Collider.h"
#include "engine/tasks/Task.h"
#include "engine/tasks/Waits.h"
#include "engine/time/Clock.h"
#include "engine/time/DateTime.h"
#include "engine/time/TimeSpan.h"
#include "engine/time/Timers.h"

// Stands before each source of the game, its tests and benchmarks: nobody includes it, nor what it includes. A change
// here rebuilds all of them, so it is for what many use and what seldom changes.

/// The game speaks of the engine's types by their plain names.
namespace game {
using namespace engine;
}

#include "game/core/Subscriptions.h"

// Names that many headers only mention.
namespace engine {
// Each name has to stand in the namespace that defines it. An engine type declared under game by
// mistake would become a second, undefined type, and plain lookup from game code would find that
// one first and hide the real one.
class AnimationClip;
// Keep struct or class as in the definition. The language accepts a mismatch, but some compilers
// warn, and where the keyword is part of the mangled name the linker may not find a function.
struct AnimationSet;
struct ApplicationInfo;
class AudioClip;
class AudioSource;
class AvoidanceAgent;
class Button;
class CameraBrain;
class CameraNoise;
class CharacterJoint;
class ClipPlayer;
class Device;
class DropDown;
class EffectTweener;
struct FrameStats;
class HighlightEffect;
class HttpClient;
class IPhoneBridge;
class Input;
class InterfaceParticles;
class Light;
class MeshRenderer;
class MixerGroup;
class OverrideGraph;
struct Path;
class PathAgent;
class PathSeeker;
class PostLayer;
class QuadBatch;
class Quality;
class Renderer;
class Screen;
class ScrollView;
class ShaderVariants;
class SkinnedRenderer;
class Slider;
class Timeline;
class Toggle;
class VirtualCamera;
}  // namespace engine
namespace game {
class AudioData;
class BaseButton;
class BaseCharacterController;
class BaseInteractionTrigger;
class BaseTurretData;
class CharacterModel;
class CraftData;
class DialogueObject;
class EnemyColliderResolver;
class HapticController;
// Its loading calls are templates with their bodies in IAssetProvider.h, and Operation<T> is an
// alias inside the class, so code that loads needs that header and not just this name.
class IAssetProvider;
class ICharacterStatsProvider;
class ICheatService;
class IDialogueService;
class IEnemyDamageable;
class IHardCurrencyService;
class IMessagingService;
class IMilestonesService;
class IResourceCounterRefreshService;
class IResourceDataRepository;
class IResourcesService;
// The same goes for Load<T> and LoadOrThrow<T>, whose bodies are in SOLoader.h.
class ISOLoader;
class ISaveService;
class ISettingsService;
class ITask;
class ITaskObjectsRegistry;
class ITaskProvider;
class ITimer;
class ITimerService;
class IToolProgressService;
class ITotalPowerProvider;
class ITransportService;
class LocalizationTextFormatToLocalizationText;
class LocalizationTextSetter;
class LootableController;
class Perk;
class PerksBonusProvider;
class PlayerCharacterController;
class PlayerInteractionTrigger;
class RaidSessionController;
class RepairableData;
class ResourceData;
struct ResourceValueUpdatedMessage;
class ResourcesHandler;
class SoundHandler;
class SquadService;
class SquadUnitCharacterController;
class TaskData;
struct TickData;
class ToolData;
class UIInformer;
class UISMController;
struct UnitCardData;
class UnitSquadData;
class WeaponData;
}  // namespace game
