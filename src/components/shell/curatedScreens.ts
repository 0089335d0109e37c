export { CuratedDirectoryScreen } from '@/components/curated/directory/CuratedDirectoryScreen';
export { CuratedListCreateScreen } from '@/components/curated/editor/CuratedListCreateScreen';
export { CuratedListDetailScreen } from '@/components/curated/detail/CuratedListDetailScreen';
export { CuratedListEditScreen } from '@/components/curated/editor/CuratedListEditScreen';
export { CreateCuratorProfileScreen } from '@/components/curated/editor/CreateCuratorProfileScreen';
export { CuratorProfessionalScreen } from '@/components/curated/workspace/CuratorProfessionalScreen';
export { HomeGuides } from '@/components/curated/home/HomeGuides';
